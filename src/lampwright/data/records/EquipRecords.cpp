/*
 * Ties owned equipment to its charts and columns, with one Describe for both loading and saving.
 * Weapons and armour go through DescribeAwakenedItems, which also fills their awakening slots
 * after a load; the other kinds go through DescribeItems, which clears awakening instead. Opening
 * a slot is the one change here that queues a save by itself.
 */
#include "lampwright/data/records/EquipRecords.h"

#include <algorithm>

#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"

namespace lamp {

// The charts of both are awakened as far as weapons are.
template <class Chart>
void AwakenedEquipRecord::DescribeAwakenedItems(RecordColumns& columns, const Chart& chart) {
    columns.Entries(prefix, chart, ItemDataList);
    if (!columns.IsReading()) return;
    // This has to follow Entries, which puts the loaded entries into the list. Chart items that
    // the player does not own give no entry and are passed over.
    for (const auto* item : chart)
        if (const Entry owned = GetUserItemDetailData(item))
            owned->FillSlots(item->Grade, Tunables().Weapon_Max_Awakening);
}

void CUserWeaponData::Describe(RecordColumns& columns) {
    DescribeAwakenedItems(columns, WeaponItemDataList());
}
void CUserArmorData::Describe(RecordColumns& columns) {
    DescribeAwakenedItems(columns, ArmorItemDataList());
}

AwakenedEquipRecord::Slot AwakenedEquipRecord::CreateStatAwakenDetailData(int slotId, int grade, int statId,
                                                                          double statValue, bool isLock,
                                                                          const Entry& entry) {
    if (!entry) return nullptr;
    const Slot slot = entry->AddStatAwakenDetailData(slotId, grade, statId, statValue, isLock);
    // The search compares pointers, not ids, so an entry that neither list holds any longer, such
    // as one that a reload has replaced, queues nothing.
    for (const std::shared_ptr<AwakenedEquipRecord>& record :
         std::initializer_list<std::shared_ptr<AwakenedEquipRecord>>{UserWeaponData(), UserArmorData()})
        if (std::ranges::count(record->ItemDataList, entry)) record->Queue(record->GetParam());
    return slot;
}

void CUserSuitData::Describe(RecordColumns& columns) {
    DescribeItems(columns, SuitSetDataList());
}
void CUserAuraData::Describe(RecordColumns& columns) {
    DescribeItems(columns, AuraItemDataList());
    columns.Value("Is_Equip_Costume", IsEquipCostume);
}
void CUserWingData::Describe(RecordColumns& columns) {
    DescribeItems(columns, WingItemDataList());
}
void CUserCostumeData::Describe(RecordColumns& columns) {
    DescribeItems(columns, CostumeItemDataList());
}

}  // namespace lamp
