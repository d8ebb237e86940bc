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
    Drops RewardsOf(const CDungeonDataBase& cleared) const override;
    std::vector<int> FoesOf(const CDungeonDataBase& shown) const override;
    std::string TaskOf(const CDungeonDataBase& shown) const override;

 private:
    void SetupMenuPanel();
};

}  // namespace lamp
