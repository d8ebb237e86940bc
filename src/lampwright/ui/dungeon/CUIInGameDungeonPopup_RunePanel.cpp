/*
 * Reads rune rows for ArrowTab: the item manager turns a row into rewards, the foes are its
 * monster list, and the task names the last of them.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_RunePanel.h"

#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CUIInGameDungeonPopup_RunePanel, ArrowTab)

static const CDungeonRuneData& Row(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonRuneData&>(step);
}

DungeonTab::Drops CUIInGameDungeonPopup_RunePanel::RewardsOf(const CDungeonDataBase& cleared) const {
    return Items().GetDungeonRuneRewardItems(&Row(cleared));
}

std::vector<int> CUIInGameDungeonPopup_RunePanel::FoesOf(const CDungeonDataBase& shown) const {
    return Row(shown).Monster_Ids;
}

std::string CUIInGameDungeonPopup_RunePanel::TaskOf(const CDungeonDataBase& shown) const {
    // The list is checked first because back() needs at least one monster; otherwise the task
    // stays empty.
    return Row(shown).Monster_Ids.empty() ? "" : DuelText(Row(shown).Monster_Ids.back());
}

}  // namespace lamp
