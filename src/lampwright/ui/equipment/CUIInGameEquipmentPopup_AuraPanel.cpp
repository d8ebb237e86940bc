/*
 * Shows the auras as cards, swaps the cards for a conversion view, and saves what changes. Setup
 * first acquires the auras still missing, then fills the cards from the chart and hangs the
 * panel's handlers on them. Raising or wearing on a card, a conversion and the costume toggle all
 * lead to HandleRaise, which marks the data as changed and asks for the save. Pieces added
 * elsewhere reach the cards through the item manager's OnAddItem.
 */
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AuraPanel.h"

#include <algorithm>

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/items/ItemMerging.h"
#include "lampwright/ui/equipment/HeroClothes.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameAuraCard, WearableCard, AuraEffectUI)
DESCRIBE(CUIInGameEquipmentPopup_AuraPanel, SummoningPanel, uiInGameAuraCardList, cardPanel, convertPanel,
         convertButton, backButton, costumeToggle)

void UIInGameAuraCard::Setup(const CAuraItemData* auraItemData) {
    const CAuraItemData& aura = *auraItemData;
    // HaveStat is a single id with its values, so it is wrapped into lists of one to take the same
    // shape as the EquipStat lists.
    Show(aura, aura.Max_Level, {{aura.HaveStat_Id}, {aura.HaveStat_Value}, {aura.HaveStat_Upgrade_Value}},
         {aura.EquipStat_Ids, aura.EquipStat_Values, aura.EquipStat_Upgrade_Values});
    const auto& auras = AuraItemDataList();
    // Figure i belongs to aura i of the chart, so the card's own aura lights one figure, and
    // figures beyond the end of the chart stay off.
    for (size_t i = 0; i < AuraEffectUI.size(); ++i)
        AuraEffectUI[i]->Object().SetActive(i < auras.size() && auras[i] == auraItemData);
}

bool UIInGameAuraCard::Raise() {
    return EnhanceAuraItem(inGameEquipItemData, 1);
}

void CUIInGameEquipmentPopup_AuraPanel::Created() {
    using Panel = CUIInGameEquipmentPopup_AuraPanel;
    SummoningPanel::Created();
    convertButton->onClick.Add(this, &Panel::OnClickConvertButton);
    backButton->onClick.Add(this, &Panel::OnClickBackButton);
    costumeToggle->OnChange.Add(this, &Panel::OnCostumeToggleChanged);
    convertPanel->OnConvert = {this, &Panel::HandleRaise};
    Follow(Items(), &CItemManager::OnAddItem, &Panel::HandleOnAddItem);
    ShowConversion(false);
}

void CUIInGameEquipmentPopup_AuraPanel::Setup() {
    SummoningPanel::Setup();
    // Comes before the cards are filled, so that they find a newly acquired aura among the owned
    // ones.
    OwnAll();
    // Set silently, since an ordinary change would run OnCostumeToggleChanged and save each time
    // the panel is set up.
    costumeToggle->SetSilently(UserAuraData()->IsEquipCostume);
    FillCards(uiInGameAuraCardList, AuraItemDataList(),
              [this](UIInGameAuraCard& card, const CAuraItemData* aura) {
                  card.OnRaise = {this, &CUIInGameEquipmentPopup_AuraPanel::HandleRaise};
                  card.OnWear = {this, &CUIInGameEquipmentPopup_AuraPanel::HandleWear};
                  card.Setup(aura);
              });
    convertPanel->Setup();
}

void CUIInGameEquipmentPopup_AuraPanel::OwnAll() {
    for (const CAuraItemData* aura : AuraItemDataList())
        if (!Items().GetInGameEquipItemData(aura) && AcquireAuraItem(aura)) HandleRaise();
}

void CUIInGameEquipmentPopup_AuraPanel::ShowConversion(bool isShown) {
    convertPanel->Object().SetActive(isShown);
    backButton->Object().SetActive(isShown);
    cardPanel->Object().SetActive(!isShown);
    convertButton->Object().SetActive(!isShown);
}

// Pieces come from elsewhere, too; what the fight brings all the time is none of them.
void CUIInGameEquipmentPopup_AuraPanel::HandleOnAddItem(const CItemDataBase* item, double) {
    // The lambda reads item only when it is called, which is after the null test below.
    const auto isPiece = [=](const CAuraItemData* aura) { return aura->LevelUp_Item_Id == item->Data_Id; };
    if (!item) return;
    if (item->Data_Id == DataId::SealedFragment) ShowSummonButtons(arrUIInGameSummonButtons, summonType);
    if (std::ranges::none_of(AuraItemDataList(), isPiece)) return;
    for (const auto& card : uiInGameAuraCardList)
        if (card->row) card->Setup(static_cast<const CAuraItemData*>(card->row));
}

void CUIInGameEquipmentPopup_AuraPanel::HandleTooPoor() {
    AlertText("Msg_NotEnoughMaterial");
}

void CUIInGameEquipmentPopup_AuraPanel::HandleRaise() {
    hasChangedData = true;
    SaveInGameData(2);
}

void CUIInGameEquipmentPopup_AuraPanel::HandleWear() {
    HandleRaise();
    // Wearing one aura also concerns the one worn until now, so the whole list is filled again and
    // not just the card that was clicked.
    Setup();
}

void CUIInGameEquipmentPopup_AuraPanel::OnCostumeToggleChanged(bool isOn) {
    CUserAuraData& record = *UserAuraData();
    record.IsEquipCostume = isOn;
    // The parameters are taken from the record, so the new flag has to be in it by now.
    Records().AddSaveUserData(record, record.GetParam());
    HandleRaise();
    DressFightingHero();
}

}  // namespace lamp
