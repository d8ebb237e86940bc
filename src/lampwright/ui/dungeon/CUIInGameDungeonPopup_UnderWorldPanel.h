#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"
#include "lampwright/ui/dungeon/UIInGameUnderWorldMenuButton.h"

namespace lamp {

// The underworld, one long way down: the step to clear next, and those that follow it.
class CUIInGameDungeonPopup_UnderWorldPanel : public StepTab {
 public:
    std::vector<Ref<UIInGameUnderWorldMenuButton>> menubuttons;

 protected:
    void ShowStep() override;

 private:
    void SetupMenuPanel();
};

}  // namespace lamp
