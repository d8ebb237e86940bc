#pragma once
#include <memory>

#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/ContestRows.h"

namespace lamp {

class CUserProfileData;
class CUserStatData;
class Monster_Arena;

// The arena: ten seconds against the likeness of another player of about the same score. Whoever has dealt
// more damage wins. The tier that the new score reaches is the level of a stat.
class InGameContentsArenaManager : public ContentOf<CPvPGradeData> {
 public:
    InGameContentsArenaManager() : ContentOf({.music = BGMType::Dungeon_WorldBoss, .logsSkipCount = true}) {}

    void Setup() override;
    void HandleTimeOver() override;
    void HandleCharacterDeadEnter(Ref<CCharacterBase>) override { PauseBattle(); }
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 protected:
    void Prepare() override;
    float TimeLimit() const override { return 10; }
    Vector2 HeroPlace() const override { return ContentOf::HeroPlace() - Vector2(1, 0); }
    std::string BannerText() const override { return ""; }
    void ShowScore() override;
    void BringFoes() override;
    void Lose() override { Finish(false); }
    void Win() override { Finish(true); }

 private:
    void FindRival();
    void HandleComplete(const std::string& indate);
    template <class Record>
    void ReadSnapshot(const std::string& indate, std::shared_ptr<Record>& place);
    void Finish(bool isWon);
    int ChangeScore(bool isWon);
    void UpdateStat();

    // The rival as his records say; none: the player fights his own likeness.
    std::shared_ptr<CUserProfileData> EnemyProfileData;
    std::shared_ptr<CUserStatData> EnemyStatData;
    Ref<Monster_Arena> Monster;
    double playerDamageAmount = 0, enemyPlayerDamageAmount = 0;
};

}  // namespace lamp
