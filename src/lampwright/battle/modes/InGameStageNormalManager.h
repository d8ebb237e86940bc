#pragma once
#include <vector>

#include "lampwright/battle/modes/StageController.h"
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

// The endless fight on the road: monsters come back for ever, each leaves its drops and fills the gauge that
// opens the stage's boss. A fallen hero begins again one stage earlier.
class InGameStageNormalManager : public StageController {
 public:
    Event<std::vector<CRewardDataBase>> OnDropStageRewards;  // what one monster has left
    Event<Ref<CCharacterBase>> OnCharacterDeadEnter;

    void Setup() override;
    void StartBattle(InGameType inGameType) override;
    void HandleCharacterDeadEnter(Ref<CCharacterBase> character) override;
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 private:
    void CountKill();
    void PayKill();
};

}  // namespace lamp
