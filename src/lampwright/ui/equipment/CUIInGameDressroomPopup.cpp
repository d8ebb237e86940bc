/*
 * Lets the player try looks on and keeps them only on request. Clicks on item cards and undress
 * buttons change choice, a profile of the popup's own, and Setup then redraws the figure, the
 * cards and the slots. TakeStored copies the stored ids into choice, on opening and on reset.
 * Applying goes the other way: it writes the looks to the player's profile, hands that on for
 * saving and dresses the fighting hero.
 */
#include "lampwright/ui/equipment/CUIInGameDressroomPopup.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/ui/equipment/HeroClothes.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameDressroomEquippedCard, Component, iconImage, uiInGameItemCard, undressButton)
DESCRIBE(UIInGameDressroomItemCard, Component, uiInGameItemCard, lockPanel, equippedPanel, selectedPanel)
DESCRIBE(CUIInGameDressroomPopup, CTabbedPopup, SG, AuraSG, arrUIInGameDressroomEquippedCards,
         uiInGameDressroomItemCardList, resetButton, applyButton)

void UIInGameDressroomEquippedCard::Setup(EquipItemType equipItemType, const CEquipItemData* equipItemData) {
    ShowPicture(iconImage, AtlasType::IconAtlas,
                CDataManager::GetEquipItemRepresentativeIconName(equipItemType));
    uiInGameItemCard->Object().SetActive(equipItemData != nullptr);
    undressButton->Object().SetActive(equipItemData != nullptr);
    uiInGameItemCard->Setup(equipItemData);
}

void CUIInGameDressroomPopup::Created() {
    using Popup = CUIInGameDressroomPopup;
    ListenToEach(arrUIInGameDressroomEquippedCards, this, &Popup::OnClickUndressButton);
    resetButton->onClick.Add(this, &Popup::OnClickResetButton);
    applyButton->onClick.Add(this, &Popup::OnClickApplyButton);
    CTabbedPopup::Created();
}

void CUIInGameDressroomPopup::ShowPopup() {
    // Comes before the base shows anything, so that a choice left unapplied last time is gone.
    TakeStored();
    CTabbedPopup::ShowPopup();
}

void CUIInGameDressroomPopup::TakeStored() {
    choice.EquipItemIds = UserProfileData()->EquipItemIds;
    choice.ViewItemIds = UserProfileData()->ViewItemIds;
}

void CUIInGameDressroomPopup::Setup() {
    CTabbedPopup::Setup();
    SetupCard();
    DressHero(*SG, choice);
    ShowWeaponAura(*AuraSG, *UserProfileData());
    // Slots follow equipItemTypes by position, so there must be a card for each of its six kinds.
    // Where no item is found, or one that is no equipment, the cast gives null and the slot is
    // shown empty.
    for (size_t i = 0; i < equipItemTypes.size(); ++i) {
        const EquipItemType kind = equipItemTypes[i];
        const CItemDataBase* chosen = Items().GetItemData(choice.GetViewItemId(kind));
        arrUIInGameDressroomEquippedCards[i]->Setup(kind, dynamic_cast<const CEquipItemData*>(chosen));
    }
}

// The newest first.
static std::vector<const CEquipItemData*> RowsOf(EquipItemType kind) {
    std::vector<const CEquipItemData*> rows;
    // Each chart is read backwards and filtered by slot, so the order holds within a chart, and
    // the charts follow one another.
    const auto add = [&](const auto& chart) {
        std::copy_if(chart.rbegin(), chart.rend(), std::back_inserter(rows),
                     [=](const CEquipItemData* row) { return row->EquipItemType == kind; });
    };
    add(WeaponItemDataList());
    add(ArmorItemDataList());
    add(SuitItemDataList());
    add(WingItemDataList());
    return rows;
}

void CUIInGameDressroomPopup::SetupCard() {
    const auto isOwned = [](const CEquipItemData* row) {
        return Items().GetInGameEquipItemData(row) != nullptr;
    };
    shownRows = RowsOf(Kind());
    // Stable, so owned rows move to the front and both groups keep their order: 5, 4, 3, 2, 1 with
    // 4 and 2 owned becomes 4, 2, 5, 3, 1. The cards are filled in this order, and a click uses
    // its index for shownRows.
    std::ranges::stable_partition(shownRows, isOwned);
    const int stored = UserProfileData()->GetViewItemId(Kind()), chosen = choice.GetViewItemId(Kind());
    FillCards(uiInGameDressroomItemCardList, shownRows,
              [&](UIInGameDressroomItemCard& card, const CEquipItemData* row) {
                  card.uiInGameItemCard->Setup(row);
                  card.lockPanel->Object().SetActive(!isOwned(row));
                  card.equippedPanel->Object().SetActive(row->Data_Id == stored);
                  card.selectedPanel->Object().SetActive(row->Data_Id == chosen);
              });
    ListenToEach(uiInGameDressroomItemCardList, this,
                 &CUIInGameDressroomPopup::OnClickUIInGameDressroomItemCards);
}

void CUIInGameDressroomPopup::OnClickUIInGameDressroomItemCards(int card) {
    const CEquipItemData* row = shownRows[card];
    if (!Items().GetInGameEquipItemData(row)) return AlertText("Msg_NotOwned");
    choice.SetViewItemIds(Kind(), row->Data_Id);
    Setup();
}

void CUIInGameDressroomPopup::OnClickUndressButton(int card) {
    // An id of 0 leaves the slot without a chosen item; the profile learns of it only on applying.
    choice.SetViewItemIds(equipItemTypes[card], 0);
    Setup();
}

void CUIInGameDressroomPopup::OnClickResetButton() {
    TakeStored();
    Setup();
}

void CUIInGameDressroomPopup::OnClickApplyButton() {
    CUserProfileData& profile = *UserProfileData();
    // All six slots are written, whichever tab is open, since a choice outlives a change of tab.
    for (const EquipItemType kind : equipItemTypes) profile.SetViewItemIds(kind, choice.GetViewItemId(kind));
    Records().AddSaveUserData(profile, profile.GetViewItemsParam());
    hasChangedData = true;
    DressFightingHero();
    AlertText("Msg_Apply");
    // Stored and chosen now agree, so the marks on the cards are drawn again.
    Setup();
}

}  // namespace lamp
