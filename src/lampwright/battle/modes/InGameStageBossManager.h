#pragma once
#include "lampwright/battle/modes/StageController.h"

namespace lamp {

// The boss of the present stage, alone and against the clock. Its end opens the next stage; whoever falls, or
// is too slow, goes back to the stage he came from.
class InGameStageBossManager : public StageController {
 public:
    void Setup() override;
    void StartBattle(InGameType inGameType) override;
    void HandleCharacterDeadEnter(Ref<CCharacterBase> character) override;
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 private:
    void BringBoss();
    void LightLamp();
    void Win();
    void Advance();
    const CStageBossData* stageBossData = nullptr;
};

}  // namespace lamp
