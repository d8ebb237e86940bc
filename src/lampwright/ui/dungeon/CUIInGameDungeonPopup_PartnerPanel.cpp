/*
 * Reads partner rows for ArrowTab: the item manager turns a row into rewards, the foes are its
 * monster list, and the task is a kill count.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_PartnerPanel.h"

#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CUIInGameDungeonPopup_PartnerPanel, ArrowTab)

static const CDungeonPartnerData& Row(const CDungeonDataBase& step) {
    // A reference cast cannot yield null: a row of another type throws std::bad_cast.
    return dynamic_cast<const CDungeonPartnerData&>(step);
}

DungeonTab::Drops CUIInGameDungeonPopup_PartnerPanel::RewardsOf(const CDungeonDataBase& cleared) const {
    return Items().GetDungeonPartnerRewardItems(&Row(cleared), 1);
}

std::vector<int> CUIInGameDungeonPopup_PartnerPanel::FoesOf(const CDungeonDataBase& shown) const {
    return Row(shown).Monster_Ids;
}

std::string CUIInGameDungeonPopup_PartnerPanel::TaskOf(const CDungeonDataBase& shown) const {
    return KillText(Row(shown).Wave_Killcount);
}

}  // namespace lamp
