#pragma once
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// The hill: up to four waves, each larger than the one before. The next one comes when enough have fallen, or
// after five seconds.
class InGameContentsPartnerManager : public ContentOf<CDungeonPartnerData> {
 public:
    InGameContentsPartnerManager() : ContentOf({.music = BGMType::Dungeon_Wave, .logsSkipCount = true}) {}

    void UpdateController() override;

 protected:
    void Prepare() override;
    Vector2 HeroPlace() const override { return ContentOf::HeroPlace() - Vector2(1, 0); }
    std::string BannerText() const override;
    void BringFoes() override { SpawnMonsters(); }
    void HandleKill(MonsterBase& fallen) override;

 private:
    void BringNextWave();
    void SpawnMonsters();
    int checkKillCount = 4;  // brings the next wave early
    int curWave = 1;
};

}  // namespace lamp
