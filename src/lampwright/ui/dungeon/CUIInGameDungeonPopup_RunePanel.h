/*
 * Declares an ArrowTab that overrides only the parts read from a rune row: its rewards, its foes
 * and its task.
 */
#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"

namespace lamp {

// The field of runestones.
class CUIInGameDungeonPopup_RunePanel : public ArrowTab {
 protected:
    Drops RewardsOf(const CDungeonDataBase& cleared) const override;
    std::vector<int> FoesOf(const CDungeonDataBase& shown) const override;
    std::string TaskOf(const CDungeonDataBase& shown) const override;
};

}  // namespace lamp
