/*
 * Declares an ArrowTab that supplies rewards, foes and task from partner rows, and answers that a
 * sweep counts as a clear.
 */
#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"

namespace lamp {

// The hill of the companions.
class CUIInGameDungeonPopup_PartnerPanel : public ArrowTab {
 protected:
    Drops RewardsOf(const CDungeonDataBase& cleared) const override;
    std::vector<int> FoesOf(const CDungeonDataBase& shown) const override;
    std::string TaskOf(const CDungeonDataBase& shown) const override;
    bool IsSweepAClear() const override { return true; }
};

}  // namespace lamp
