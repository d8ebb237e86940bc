/*
 * Prepares the equipment popup on each of its tabs, and two smaller popups, as samples. Most go
 * through ShowTab, which sets up the popup and then presses a tab. The accessory samples first
 * call GiveAccessories, which puts one piece of each chart row into the player's belongings so
 * that the lists have something to show.
 */
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/equipment/CUIInGameAccDecompAllPopup.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AuraPanel.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WeaponArmorPanel.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WingPanel.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

// The tab is a template argument, so that each instance is a plain function that SAMPLE can take
// by its address.
template <int tab>
static void ShowTab(Ref<CUIInGameEquipmentPopup> popup) {
    popup->Setup();
    popup->OnClickMenuButtons(tab);
}

// Some of each kind, worn, locked and enhanced.
static void GiveAccessories() {
    for (size_t i = 0; i < AccItemDataList().size(); ++i) {
        const CAccItemData* row = AccItemDataList()[i];
        const auto piece = std::make_shared<CUserAccDetailData>();
        // Spreads the levels over 0 to 100: piece 2 gets 14, and piece 15 gets 105 % 101 = 4.
        piece->Level = static_cast<int>(i * 7 % 101);
        // Gives between 1 and 8 lines: piece 0 gets 5, piece 3 gets 8 and piece 4 gets 1. The stat
        // chart needs at least 8 rows for this.
        for (size_t line = 0; line <= (i + 4) % 8; ++line)
            piece->StatDataList.push_back(std::make_shared<CUserStatDetailData>(
                CUserStatDetailData{row->Grade, AccStatDataList()[line]->Stat_Id, 0.12}));
        const auto added = AddAccItem(std::make_shared<CInGameItemDataBase>(row, piece));
        // Looked up again by the ids it was given on being added, so that locking and wearing act
        // on the piece the player holds.
        const auto item = Items().GetUserAccInGameData(row->Acc_Type, added->Id, added->SubId);
        // Locks pieces 1, 6, 11 and so on, and wears 3, 10, 17 and so on; piece 31 is the first to
        // be both.
        if (i % 5 == 1) LockAccItem(item, true);
        if (i % 7 == 3) EquipAccItem(item);
    }
}

SAMPLE(UIInGameEquipmentPopup, &ShowTab<CUIInGameEquipmentPopup::Weapon>)
SAMPLE(UIInGameEquipmentPopup.Armor, &ShowTab<CUIInGameEquipmentPopup::Armor>)
SAMPLE(UIInGameEquipmentPopup.Awakening, [](Ref<CUIInGameEquipmentPopup> popup) {
    popup->Setup();
    // Relies on Setup having opened a panel of weapons or armour, as no tab is pressed here.
    popup->CurOpenedPanel.As<CUIInGameEquipmentPopup_WeaponArmorPanel>()->OnClickAwakenEffectButton();
})
SAMPLE(UIInGameEquipmentPopup.Suit, &ShowTab<CUIInGameEquipmentPopup::Suit>)
SAMPLE(UIInGameEquipmentPopup.Wing, &ShowTab<CUIInGameEquipmentPopup::Wing>)
SAMPLE(UIInGameEquipmentPopup.Costume, &ShowTab<CUIInGameEquipmentPopup::Costume>)
SAMPLE(UIInGameEquipmentPopup.Gogo, &ShowTab<CUIInGameEquipmentPopup::Gogo>)
SAMPLE(UIInGameEquipmentPopup.NoAcc, &ShowTab<CUIInGameEquipmentPopup::Acc>)
SAMPLE(UIInGameEquipmentPopup.Acc, [](Ref<CUIInGameEquipmentPopup> popup) {
    // The pieces must be there before the tab is shown, since it is filled on opening.
    GiveAccessories();
    ShowTab<CUIInGameEquipmentPopup::Acc>(popup);
})
SAMPLE(UIInGameEquipmentPopup.Decoration, &ShowTab<CUIInGameEquipmentPopup::Decoration>)
SAMPLE(UIInGameEquipmentPopup.Aura, &ShowTab<CUIInGameEquipmentPopup::Aura>)
SAMPLE(UIInGameEquipmentPopup.AuraPieces, [](Ref<CUIInGameEquipmentPopup> popup) {
    ShowTab<CUIInGameEquipmentPopup::Aura>(popup);
    // The panel is reached through its tab's place in the list, after that tab has been opened.
    popup->panels[CUIInGameEquipmentPopup::Aura]
        ->Get<CUIInGameEquipmentPopup_AuraPanel>()
        ->OnClickConvertButton();
})

SAMPLE(UIInGameWingBuffInfoPopup, [](Ref<CUIInGameWingBuffInfoPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameAccDecompAllPopup, [](Ref<CUIInGameAccDecompAllPopup> popup) {
    GiveAccessories();
    popup->Setup(AccItemType::Ring);
    for (const int grade : {0, 1, 2}) popup->OnClickInGameAwakenGradeSelectCards(grade);
})

}  // namespace lamp
