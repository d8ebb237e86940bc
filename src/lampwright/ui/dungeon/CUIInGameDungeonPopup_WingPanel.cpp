/*
 * Reads wing rows for LadderTab: the item manager turns a row into rewards, the foes are its
 * monster list, and the task is a kill count.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_WingPanel.h"

#include "lampwright/battle/modes/InGameDungeonWingManager.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CUIInGameDungeonPopup_WingPanel, LadderTab)

static const CDungeonWingData& Row(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonWingData&>(step);
}

DungeonTab::Drops CUIInGameDungeonPopup_WingPanel::RewardsOf(const CDungeonDataBase& cleared) const {
    return Items().GetDungeonWingRewardItems(&Row(cleared));
}

std::vector<int> CUIInGameDungeonPopup_WingPanel::FoesOf(const CDungeonDataBase& shown) const {
    return Row(shown).Monster_Ids;
}

std::string CUIInGameDungeonPopup_WingPanel::TaskOf(const CDungeonDataBase& shown) const {
    // The count comes from the battle mode's manager, which works it out from the row.
    return KillText(InGameDungeonWingManager::KillGoal(Row(shown)));
}

}  // namespace lamp
