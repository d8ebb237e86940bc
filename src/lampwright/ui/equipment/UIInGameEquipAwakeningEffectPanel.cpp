/*
 * Fits the shared awakening panel to weapons and armour. The Setup overloads store the chart row
 * and the owned piece, then let the base draw; the overrides below supply the slots, the bonus,
 * the records to save and the change to the hero's stats from those two fields. Apply and Grade
 * read equipItemData unchecked, so a row must be set before they run.
 */
#include "lampwright/ui/equipment/UIInGameEquipAwakeningEffectPanel.h"

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

DESCRIBE(UIInGameEquipAwakeningEffectPanel, BonusAwakeningPanel)

// Shown before it is told of what.
void UIInGameEquipAwakeningEffectPanel::Setup() {
    if (equipItemData) AwakeningPanel::Setup();
}

void UIInGameEquipAwakeningEffectPanel::Setup(const InGameEquipItemDataPtr& item) {
    // A null item changes nothing, so what was shown before stays.
    if (item) Setup(item->EquipItemData, item->UserItemDetailData);
}

void UIInGameEquipAwakeningEffectPanel::Setup(const CEquipItemData* row,
                                              const std::shared_ptr<CUserEquipItemDetailData>& piece) {
    // Both fields must be set before the base Setup, since SetupCards reads them.
    equipItemData = row;
    userEquipItemDetailData = piece;
    AwakeningPanel::Setup();
}

void UIInGameEquipAwakeningEffectPanel::SetupCards() {
    // Slots are numbered from 1, so the first card in the list gets slot 1.
    for (size_t i = 0; i < uiInGameStatAwakenSlotList.size(); ++i)
        uiInGameStatAwakenSlotList[i]->Setup(static_cast<int>(i) + 1, equipItemData, userEquipItemDetailData);
}

BonusAwakeningPanel::Bonus UIInGameEquipAwakeningEffectPanel::GetBonus() const {
    // The bonus is read from the weapon or the armour row, hence the casts. With no row, or one of
    // another kind, both casts give null and the bonus is empty.
    if (const auto* weapon = dynamic_cast<const CWeaponItemData*>(equipItemData))
        return {weapon->Awakening_HaveStat_Id, weapon->Awakening_HaveStat_Value};
    if (const auto* armor = dynamic_cast<const CArmorItemData*>(equipItemData))
        return {armor->Awakening_HaveStat_Id, armor->Awakening_HaveStat_Value};
    return {};
}

void UIInGameEquipAwakeningEffectPanel::QueueSlots() {
    if (!equipItemData) return;
    // Whatever is not armour is looked up in the weapon records.
    if (equipItemData->EquipItemType == EquipItemType::Armor)
        Records().AddSaveUserData(*UserArmorData(), UserArmorData()->GetParam(equipItemData));
    else
        Records().AddSaveUserData(*UserWeaponData(), UserWeaponData()->GetParam(equipItemData));
}

void UIInGameEquipAwakeningEffectPanel::Apply(StatusType previous, const Slot& slot) {
    // Worn means that the profile names this very item for its type, not just some item of that
    // type.
    const bool isWorn =
        UserProfileData()->GetEquipItemId(equipItemData->EquipItemType) == equipItemData->Data_Id;
    InGameBuffManager::Instance()->SetEquipItemAwakenBuff(previous, equipItemData, userEquipItemDetailData,
                                                          slot, isWorn);
}

}  // namespace lamp
