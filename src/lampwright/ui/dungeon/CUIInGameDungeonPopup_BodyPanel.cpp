/*
 * Reads body rows for ArrowTab: the item manager turns a row into rewards, the foes are its
 * monster list, and the task names the last of them.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_BodyPanel.h"

#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CUIInGameDungeonPopup_BodyPanel, ArrowTab)

static const CDungeonBodyData& Row(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonBodyData&>(step);
}

DungeonTab::Drops CUIInGameDungeonPopup_BodyPanel::RewardsOf(const CDungeonDataBase& cleared) const {
    return Items().GetDungeonBodyRewardItems(&Row(cleared));
}

std::vector<int> CUIInGameDungeonPopup_BodyPanel::FoesOf(const CDungeonDataBase& shown) const {
    return Row(shown).Monster_Ids;
}

std::string CUIInGameDungeonPopup_BodyPanel::TaskOf(const CDungeonDataBase& shown) const {
    // back() on an empty list is undefined, so a row without monsters gets an empty task.
    return Row(shown).Monster_Ids.empty() ? "" : DuelText(Row(shown).Monster_Ids.back());
}

}  // namespace lamp
