/*
 * Reads suit rows for LadderTab: the item manager turns a row into rewards, the first wave's
 * monster is the one foe listed, and the task is a kill count.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_SuitPanel.h"

#include "lampwright/battle/modes/InGameDungeonSuitManager.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CUIInGameDungeonPopup_SuitPanel, LadderTab)

static const CDungeonSuitData& Row(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonSuitData&>(step);
}

DungeonTab::Drops CUIInGameDungeonPopup_SuitPanel::RewardsOf(const CDungeonDataBase& cleared) const {
    return Items().GetDungeonSuitRewardItems(&Row(cleared));
}

std::vector<int> CUIInGameDungeonPopup_SuitPanel::FoesOf(const CDungeonDataBase& shown) const {
    return {Row(shown).Wave1_Monster_Id};
}

std::string CUIInGameDungeonPopup_SuitPanel::TaskOf(const CDungeonDataBase& shown) const {
    // The goal is worked out from the row by the battle mode's manager, not here.
    return KillText(InGameDungeonSuitManager::KillGoal(Row(shown)));
}

}  // namespace lamp
