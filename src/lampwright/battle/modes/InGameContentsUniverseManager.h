#pragma once
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// The universe: a duel on each step of each planet, which leaves the hero stronger for good.
class InGameContentsUniverseManager : public ContentOf<CDungeonUniverseData> {
 public:
    InGameContentsUniverseManager() : ContentOf({.music = BGMType::Dungeon_Tower, .logsGoods = false}) {}

 protected:
    double Level() const override { return row ? row->Stage_Level : 0; }
    Vector2 HeroPlace() const override { return ContentOf::HeroPlace() + Vector2(-1, -1.25f); }
    std::string BannerTitle() const override;
    std::string BannerText() const override;
    void BringFoes() override {
        if (row) BringDuellist(row->Monster_Id, row->Monster_Attack, row->Monster_Hp, -1);
    }
    void HandleBooked() override;
};

}  // namespace lamp
