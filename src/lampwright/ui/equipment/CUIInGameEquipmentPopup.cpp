/*
 * Steers the tabs for what the hero wears: which are locked, which goods each shows, and how a
 * slot leads to its tab. LockReason compares the player's level with OpenLevel, and a rise in
 * level sets the menu buttons up again. The tabs do their own work; the popup closes the open one
 * before the base sets up.
 */
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"

#include <optional>

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WeaponArmorPanel.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup, CTabbedPopup)

void CUIInGameEquipmentPopup::Created() {
    Follow(UserProfileData(), &CUserProfileData::OnAddLevel, &CUIInGameEquipmentPopup::HandleAddLevel);
    CTabbedPopup::Created();
}

static int OpenLevel(int tab) {
    const SystemScriptableData& tunables = Tunables();
    switch (tab) {
        case CUIInGameEquipmentPopup::Gogo:
            return tunables.Gogo_Open_Level;
        case CUIInGameEquipmentPopup::Acc:
            return tunables.Acc_Open_Level;
        case CUIInGameEquipmentPopup::Aura:
            return tunables.Aura_Open_Level;
        default:
            return 0;
    }
}

// An empty text means open. With an opening level of 10, level 9 is refused and 10 passes; tabs
// without a level of their own get 0 and so stay open.
std::string CUIInGameEquipmentPopup::LockReason(int tab) const {
    const int level = OpenLevel(tab);
    return UserProfileData()->Level < level ? Localized("MenuLock_LevelAlert", {ToText(level)}) : "";
}

// A tab that is already open is shown afresh: it first finishes what it has begun, such as paid draws.
void CUIInGameEquipmentPopup::Setup() {
    // CurOpenedPanel is emptied before the panel closes, so the base finds none open and can show
    // the tab anew.
    if (const Ref<CUIPanelBase> panel = std::exchange(CurOpenedPanel, {})) panel->ClosePanel();
    CTabbedPopup::Setup();
}

std::vector<int> CUIInGameEquipmentPopup::GoodsOfTab() const {
    switch (menuIdx) {
        case Weapon:
        case Armor:
            return {DataId::WeaponArmorStone};
        case Suit:
            return {DataId::SuitStone};
        case Wing:
            return {DataId::WingStone};
        case Costume:
            return {DataId::CostumeFrag, DataId::GoldenCostumeFrag};
        case Gogo:
            return {DataId::Gogo};
        case Acc:
            return {DataId::AccStone};
        case Decoration:
            return {DataId::Jewel};
        default:
            return {DataId::DestructionFragment, DataId::VitalityFragment, DataId::DefendFragment,
                    DataId::SealedFragment};
    }
}

static std::optional<int> TabOf(EquipItemType slot) {
    switch (slot) {
        case EquipItemType::Weapon:
            return CUIInGameEquipmentPopup::Weapon;
        case EquipItemType::Armor:
            return CUIInGameEquipmentPopup::Armor;
        case EquipItemType::SuitSet:
            return CUIInGameEquipmentPopup::Suit;
        case EquipItemType::Wing:
            return CUIInGameEquipmentPopup::Wing;
        default:
            return {};
    }
}

// Slots that TabOf doesn't know, such as gloves, do nothing. The four tabs that can be reached
// have no opening level. The cast is empty for a panel of another class, and then nothing is
// selected.
void CUIInGameEquipmentPopup::OnClickMenuButtons(EquipItemType equipItemType) {
    const std::optional<int> tab = TabOf(equipItemType);
    if (!tab) return;
    OnClickMenuButtons(*tab);
    if (const auto list = CurOpenedPanel.As<CUIInGameEquipmentPopup_WeaponArmorPanel>())
        list->SelectEquipped();
}

}  // namespace lamp
