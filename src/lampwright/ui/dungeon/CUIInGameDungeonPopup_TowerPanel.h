#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"

namespace lamp {

// The tower: any floor reached can be looked at, only the next one can be challenged. The hard floors take
// the place of the others once those are cleared.
class CUIInGameDungeonPopup_TowerPanel : public LadderTab {
 public:
    Ref<UILabelButton> autoChallengeButton;  // goes on from floor to floor

    void Created() override;
    void OnClickAutoChallengeButton();

 protected:
    void ShowStep() override;
};

}  // namespace lamp
