/*
 * Reads weapon rows for LadderTab: the item manager turns a row into rewards, and the task is the
 * kill count stored in the row.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_WeaponArmorPanel.h"

#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(CUIInGameDungeonPopup_WeaponArmorPanel, LadderTab)

static const CDungeonWeaponData& Row(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonWeaponData&>(step);
}

DungeonTab::Drops CUIInGameDungeonPopup_WeaponArmorPanel::RewardsOf(const CDungeonDataBase& cleared) const {
    return Items().GetDungeonWeaponRewardItems(&Row(cleared));
}

std::vector<int> CUIInGameDungeonPopup_WeaponArmorPanel::FoesOf(const CDungeonDataBase& shown) const {
    // The ordinary monster comes first and the boss second, so the list has two entries for each
    // row.
    return {Row(shown).Monster_Id, Row(shown).Boss_Id};
}

std::string CUIInGameDungeonPopup_WeaponArmorPanel::TaskOf(const CDungeonDataBase& shown) const {
    return KillText(Row(shown).BossChallenge_KillCount);
}

}  // namespace lamp
