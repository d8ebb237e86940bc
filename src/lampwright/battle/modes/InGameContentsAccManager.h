#pragma once
#include "lampwright/battle/modes/AccOptions.h"
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// The maze: eight waves for one accessory. Before each the player picks who comes and which line the piece
// gets; a lost wave takes its line along. Five lines above the piece's grade lift it by one.
class InGameContentsAccManager : public ContentOf<CDungeonAccData> {
 public:
    InGameContentsAccManager()
        : ContentOf({.music = BGMType::Dungeon_Arena, .logsGoods = false, .logsSkipCount = true}) {}

    int RefreshCount = 2;  // draws of other options that are left

    void HandleSelectOption(const AccOption& option);

    void Leave() override;
    void Release() override;
    void RetreatInGame(Action<> left) override;
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 protected:
    void Prepare() override;
    Vector2 HeroPlace() const override { return ContentOf::HeroPlace() - Vector2(1, 0); }
    std::string BannerText() const override;
    void ShowScore() override;
    void BeginFight() override { OfferOptions(); }
    void BringFoes() override;
    void Lose() override { SetAndSaveAccItemData(false); }
    void Win() override { SetAndSaveAccItemData(true); }
    Drops GrantRewards() override;
    int EntryGoods() const override { return 0; }  // it was paid at the door
    void KeepProgress() override;

 private:
    void OfferOptions();
    void CheckLift();
    void HandleWaveCleared();
    void SetAndSaveAccItemData(bool isCleared, bool showsResult = true);

    AccItemType accItemType = AccItemType::Ring;
    int curWave = 1;
    int monsterDeadCompleteCount = 0;
    const CMonsterData* monsterData = nullptr;
    const CAccItemData* crafted = nullptr;
    bool hasChangedAccGrade = false;
    bool hasReceivedAccReward = false;  // the run has ended
    bool hasCleared = false;
};

}  // namespace lamp
