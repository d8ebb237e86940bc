/*
 * Fills the cards and slot buttons of companions from their chart rows and the player's own
 * entries. A companion without an entry counts as missing: its level, awakening and copies read as
 * 0, and its card is locked.
 */
#include "lampwright/ui/summon/PartnerCards.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/CharGradeName.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserProfileData.h"

namespace lamp {

DESCRIBE(UIInGamePartnerDetailCard, CollectedCard, uiInGameIconCard)
DESCRIBE(UIInGameEquipPartnerCard, UIInGameIconCard)
DESCRIBE(UIInGamePartnerSlotButton, Component, button, slotNumText, lockDescText, iconImage, selectedPanel,
         lockPanel)
DESCRIBE(UIInGamePartnerMergeCard, Component, inGameIconCard, countText, lockPanel, uiButtonCtrl)

const CPartnerLevelData* PartnerLevelOf(int awakeningLevel) {
    for (const auto* row : PartnerLevelDataList())
        if (row->Partner_Awakening_Level == awakeningLevel) return row;
    return nullptr;
}

std::shared_ptr<CUserPartnerDetailData> UIInGamePartnerDetailCard::Entry() const {
    return inGamePartnerData ? inGamePartnerData->UserPartnerDetailData : nullptr;
}
int UIInGamePartnerDetailCard::Level() const {
    return Entry() ? Entry()->Level : 0;
}
int UIInGamePartnerDetailCard::AwakenLevel() const {
    return Entry() ? Entry()->AwakenLevel : 0;
}
double UIInGamePartnerDetailCard::Count() const {
    return Entry() ? Entry()->Count : 0;
}
double UIInGamePartnerDetailCard::NeededCopies() const {
    // Rows go by awakening level. Where none matches, 0 copies are needed, which ShowCopies turns
    // into an empty gauge without a red dot.
    const CPartnerLevelData* row = PartnerLevelOf(AwakenLevel());
    return row ? row->Partner_Need_Value : 0;
}

void UIInGamePartnerDetailCard::Setup(const InGamePartnerDataPtr& partner, int presetNum) {
    // Stored first, as Entry() and through it AwakenLevel(), Count() and NeededCopies() read from
    // it.
    inGamePartnerData = partner;
    if (!PartnerData()) return;
    uiInGameIconCard->Setup(PartnerData(), PartnerEntry(Entry()));
    SetActiveEquippedPanel(
        InGamePartnerManager::Instance()->CheckAlreadyEquipPartnerInPreset(presetNum, PartnerData()));
    ShowAsOwned(Entry() != nullptr);
    ShowCopies(Count(), NeededCopies(), AwakenLevel() >= Tunables().Partner_Max_Awakening);
}

void UIInGameEquipPartnerCard::Setup(const CPartnerData* partner, const PartnerEntry& entry) {
    // Picks the overload that takes the companion alone. Without an entry the awakening panel is
    // then given false and 0.
    Setup(partner);
    SetAwakenPanel(entry != nullptr, entry ? entry->AwakenLevel : 0);
}

void UIInGamePartnerSlotButton::Setup(int slotNum, const CPartnerData* partner) {
    slotNumText->text = ToText(slotNum);
    const auto& grades = Tunables().Partner_Slot_Open_Grade;
    // Slots count from 1, so slot 3 opens with grades[2]. A slot outside the list changes nothing
    // but the number shown.
    if (slotNum < 1 || slotNum > static_cast<int>(grades.size())) return;
    const int grade = grades[slotNum - 1];
    lockPanel->Object().SetActive(!UserProfileData()->HasCharGrade(grade));
    lockDescText->text = Localized("Msg_OpenGrade", {CharGradeName(grade)});
    partnerData = partner;
    // An empty slot hides the icon, and no picture is set for it.
    iconImage->Object().SetActive(partner != nullptr);
    if (partner) ShowPicture(iconImage, AtlasType::IconAtlas, partner->Icon);
}

void UIInGamePartnerMergeCard::Setup(const CInGamePartnerData& partner, double count) {
    inGameIconCard->Setup(partner.PartnerData);
    countText->text = ToText(count);
    // The entry alone decides: without one the card is locked, whatever the count says.
    lockPanel->Object().SetActive(!partner.UserPartnerDetailData);
}

}  // namespace lamp
