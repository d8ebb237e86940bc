/*
 * Declares an ArrowTab that overrides only what depends on its row type: rewards, foes and the
 * task text.
 */
#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"

namespace lamp {

// The boars' pass.
class CUIInGameDungeonPopup_BodyPanel : public ArrowTab {
 protected:
    Drops RewardsOf(const CDungeonDataBase& cleared) const override;
    std::vector<int> FoesOf(const CDungeonDataBase& shown) const override;
    std::string TaskOf(const CDungeonDataBase& shown) const override;
};

}  // namespace lamp
