#pragma once
#include "lampwright/battle/modes/TimedContent.h"

namespace lamp {

class Character_Orlevan;

// Old Orlevan's wagon: the hero shields him from waves that come from the right. Each wave that has fallen
// adds a second; the last one that did is what the run is worth.
class InGameDungeonWaveManager : public TimedContent {
 public:
    InGameDungeonWaveManager() : TimedContent({.music = BGMType::Dungeon_Wave}) {}

    void Setup() override;
    void StartBattle(InGameType inGameType) override;
    void Release() override;
    void HandleTimeOver() override { InGameComplete(); }
    void HandleCharacterDeadEnter(Ref<CCharacterBase> character) override;
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 protected:
    const CDungeonDataBase* FindStep() override;
    double Level() const override { return curWave; }
    float TimeLimit() const override;
    Vector2 HeroPlace() const override;
    std::string BannerText() const override { return ""; }
    void ShowScore() override;
    void BringFoes() override;
    Drops GrantRewards() override;

 private:
    void GoToWave(int wave);
    void HandleWaveCleared();
    void SpawnOrlevan();
    void InGameComplete();

    const CDungeonWaveData* dungeonWaveData = nullptr;
    const CDungeonWaveData* clearedDungeonWaveData = nullptr;  // in this run
    int curWave = 1, maxWave = 999;
    Ref<Character_Orlevan> orlevan;
};

}  // namespace lamp
