/*
 * Fills the cards that show weapons, armour and suits, both worn and in the lists by grade.
 * UIInGameEquippedRow sets up one card for each place and starts the automatic choice of
 * equipment, while UIInGameEquipItemListCard hands the chart rows of a grade to its detail cards.
 * What the player owns is looked up through Items() at each Setup, so the cards show a change only
 * once they are set up again.
 */
#include "lampwright/ui/equipment/EquipItemCards.h"

#include <array>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"
#include "lampwright/ui/equipment/HeroClothes.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

DESCRIBE(WornItemCard, Component, button, iconImage, uiInGameItemCard, redDot)
OPTIONAL_FIELDS(WornItemCard, icon)
DESCRIBE(UIInGameEquipItemCard, WornItemCard)
DESCRIBE(UIInGameEquipItemDetailCard, Component, uiInGameItemCard, gaugeImage, gaugeText, lockPanel,
         equippedPanel, selectedPanel, enhanceEffectSG, awakenEffectSGs, redDot)
DESCRIBE(UIInGameEquipItemListCard, Component, gradeIconImage, gradeLineImage,
         arrUIInGameEquipItemDetailCards)
DESCRIBE(UIInGameEquippedRow, Component, arrUIInGameEquipItemCards, autoEquipButton)

constexpr std::array shownSlots{EquipItemType::Weapon, EquipItemType::Armor, EquipItemType::SuitSet};

int HighestAwakening(const CEquipItemData& row) {
    const SystemScriptableData& tunables = Tunables();
    // Armour stops at the lower of the two limits: with 10 for weapons and 5 for armour it ends at
    // 5, and with 4 for weapons it ends at 4.
    return row.ItemType == ItemType::WeaponItem
               ? tunables.Weapon_Max_Awakening
               : std::min(tunables.Weapon_Max_Awakening, tunables.Armor_Max_Awakening);
}

// The card itself takes the taps, also when it is empty.
void WornItemCard::Created() {
    if (!icon.empty()) iconImage->SetPictureByName(icon);
    // The item card brings a button and a background of its own, which would otherwise catch the
    // tap before it reaches the button of this card.
    uiInGameItemCard->Button()->interactable = false;
    uiInGameItemCard->bgImage->takesTouches = false;
}

void WornItemCard::Show(const CItemDataBase* item) {
    uiInGameItemCard->Object().SetActive(item != nullptr);
    if (item) uiInGameItemCard->Setup(item);
}

void UIInGameEquipItemCard::Setup(EquipItemType slot, const InGameEquipItemDataPtr& worn) {
    ShowPicture(iconImage, AtlasType::IconAtlas, CDataManager::GetEquipItemRepresentativeIconName(slot));
    Show(worn ? worn->EquipItemData : nullptr);
    const InGameEquipItemDataPtr best = Items().GetRecommendInGameEquipItemData(slot);
    // Compares chart rows rather than owned entries. With nothing worn, any recommended item
    // lights the dot; with nothing to recommend, it stays dark.
    redDot->SetActive(best && (!worn || best->EquipItemData != worn->EquipItemData));
}

void UIInGameEquipItemDetailCard::Created() {
    // Whichever figure completes first hides the enhancing and awakening effects together, since
    // they share one handler.
    enhanceEffectSG->OnComplete.Add(this, &UIInGameEquipItemDetailCard::HandleComplete);
    for (const auto& figure : awakenEffectSGs)
        figure->OnComplete.Add(this, &UIInGameEquipItemDetailCard::HandleComplete);
    HideEffects();
}

static bool CanMerge(const CCombinableItemData& row, double count) {
    // A Combine_Count of 0 means the item can't be merged; without the first test even 0 copies
    // would be enough.
    return row.Combine_Count > 0 && count >= row.Combine_Count;
}

static bool CanAwaken(const CCombinableItemData& row, const CUserEquipItemDetailData& entry) {
    // There may be no step for the present level, so it is tested before its price in copies is
    // read. The limit is checked too, as the chart may have steps beyond it.
    const auto step = AwakeningStepOf(row, entry.AwakenLevel);
    return step && step->copies <= entry.Count && entry.AwakenLevel < HighestAwakening(row);
}

void UIInGameEquipItemDetailCard::Setup(const CCombinableItemData* item) {
    // An effect must not play on over another item when the card is reused, but setting up the
    // same item again leaves it running.
    if (row != item) HideEffects();
    row = item;
    // Must be set before IsEquipped is asked below, which reads it.
    owned = Items().GetInGameEquipItemData(item);
    const auto entry = owned ? owned->UserItemDetailData : nullptr;
    const double count = entry ? entry->Count : 0;
    if (entry)
        uiInGameItemCard->Setup(item, entry);
    else
        uiInGameItemCard->Setup(item);
    // With 3 copies of 5 the gauge is at 0.6. An item that can't be merged has an empty gauge and
    // shows its bare count, which also avoids dividing by zero.
    gaugeImage->fill = item->Combine_Count > 0 ? static_cast<float>(count / item->Combine_Count) : 0;
    gaugeText->text = item->Combine_Count > 0 ? Format("{0}/{1}", ToText(count), ToText(item->Combine_Count))
                                              : ToText(count);
    // An item that isn't owned has no entry and so never lights the dot.
    redDot->SetActive(entry && (CanMerge(*item, count) || CanAwaken(*item, *entry)));
    lockPanel->Object().SetActive(!entry);
    equippedPanel->Object().SetActive(IsEquipped());
}

void UIInGameEquipItemDetailCard::HideEffects() {
    enhanceEffectSG->Object().SetActive(false);
    for (const auto& figure : awakenEffectSGs) figure->Object().SetActive(false);
}

void UIInGameEquipItemDetailCard::ShowEnhanceEffect() {
    HideEffects();
    enhanceEffectSG->Object().SetActive(true);
    enhanceEffectSG->Play("success", false);
}

void UIInGameEquipItemDetailCard::ShowAwakeningEffect(int awakenLevel) {
    // Clears what is still playing, so that an enhancing effect or a higher awakening doesn't stay
    // visible among the new figures.
    HideEffects();
    // Level 3 plays the first three figures together. A level above the number of figures plays
    // them all.
    for (int i = 0; i < std::min(awakenLevel, static_cast<int>(awakenEffectSGs.size())); ++i) {
        awakenEffectSGs[i]->Object().SetActive(true);
        awakenEffectSGs[i]->Play("animation", false);
    }
}

template <class Row>
static std::vector<const CCombinableItemData*> OfGrade(const std::vector<const Row*>& chart,
                                                       GradeType grade) {
    // The weapon and armour charts have different row types; collecting their common base lets one
    // list card serve both. The chart order is kept, and with it the place of each item.
    std::vector<const CCombinableItemData*> rows;
    std::ranges::copy_if(chart, std::back_inserter(rows), [=](const CCombinableItemData* row) {
        // Rows with a Concept_Type of 0 get no card, whatever their grade.
        return row->Grade == grade && row->Concept_Type != 0;
    });
    return rows;
}

// Each row has its place: what the hero may not know yet leaves his empty.
void UIInGameEquipItemListCard::Setup(EquipItemType equipItemType, GradeType gradeType) {
    ShowPicture(gradeIconImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(gradeType));
    gradeLineImage->colour = CDataManager::GetGradeTypeColor(gradeType);
    const auto rows = equipItemType == EquipItemType::Weapon ? OfGrade(WeaponItemDataList(), gradeType)
                                                             : OfGrade(ArmorItemDataList(), gradeType);
    const CUserProfileData& profile = *UserProfileData();
    for (size_t i = 0; i < arrUIInGameEquipItemDetailCards.size(); ++i) {
        const auto& card = arrUIInGameEquipItemDetailCards[i];
        // The index is tested first, so cards beyond the last row are hidden without reading past
        // the end.
        const bool isKnown = i < rows.size() && profile.HasCharGrade(rows[i]->NeedGrade_Id);
        card->Object().SetActive(isKnown);
        if (isKnown) card->Setup(rows[i]);
    }
}

void UIInGameEquippedRow::Created() {
    ListenToEach(arrUIInGameEquipItemCards, this, &UIInGameEquippedRow::OnClickInGameEquipItemCard);
    autoEquipButton->onClick.Add(this, &UIInGameEquippedRow::OnClickAutoEquipButton);
}

void UIInGameEquippedRow::Setup() {
    // Card and place are matched by position in shownSlots, so the row can have no more cards than
    // that array has entries.
    for (size_t i = 0; i < arrUIInGameEquipItemCards.size(); ++i) {
        const int worn = UserProfileData()->GetEquipItemId(shownSlots[i]);
        arrUIInGameEquipItemCards[i]->Setup(shownSlots[i],
                                            Items().GetInGameEquipItemData(shownSlots[i], worn));
    }
}

void UIInGameEquippedRow::OnClickInGameEquipItemCard(int card) {
    // The place is passed on as the number of the tab, so EquipItemType and the popup's tabs must
    // agree for these three. Outside the popup a tap does nothing.
    if (const auto popup = GetAbove<CUIInGameEquipmentPopup>()) popup->OnClickMenuButtons(shownSlots[card]);
}

void UIInGameEquippedRow::OnClickAutoEquipButton() {
    // Made before AutoEquip and shown after it, so that the change of equipment lies between the
    // two.
    const PowerChange power;
    const bool hasChanged = Items().AutoEquip();
    if (hasChanged) {
        DressFightingHero();
        power.Show();
        Records().SaveUserDatasAfterDelay(2);
    }
    // Raised even when nothing has changed, and only after the hero is dressed, so a listener
    // finds the new equipment in place.
    OnAutoEquip.Raise(hasChanged);
}

}  // namespace lamp
