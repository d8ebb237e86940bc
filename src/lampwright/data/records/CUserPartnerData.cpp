/*
 * Keeps the partners a player owns and those each preset equips, and maps both to stored columns.
 * Describe serves reading and writing alike. Lookups go through GetUserPartnerDetailData, whose
 * null for a partner that is not owned is passed on by GetStatAwakenDetailData. Only
 * CreateStatAwakenDetailData queues a save by itself; after adding or equipping a partner, the
 * caller has to queue.
 */
#include "lampwright/data/records/CUserPartnerData.h"

#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"

namespace lamp {

void CUserPartnerData::Init() {
    UserRecord::Init();
    // Preset 1 starts with Partner_Max_Slot zeros, 0 being what UnequipPartner puts into a slot.
    DicEquipPartnerIds[1].assign(Tunables().Partner_Max_Slot, 0);
}

void CUserPartnerData::Describe(RecordColumns& columns) {
    const auto& tunables = Tunables();
    columns.Entries("Partner_", lamp::PartnerDataList(), PartnerDataList);
    // Needed only after a read, and after the line above, since FillSlots works on the entries
    // just loaded.
    if (columns.IsReading())
        for (const CPartnerData* partner : lamp::PartnerDataList())
            if (const Entry owned = GetUserPartnerDetailData(partner))
                owned->FillSlots(partner->Grade, tunables.Partner_Max_Awakening);
    DicEquipPartnerIds.Describe(columns, tunables.Partner_Max_Preset, tunables.Partner_Max_Slot);
}

CUserPartnerData::Entry CUserPartnerData::GetUserPartnerDetailData(const CPartnerData* partner) const {
    return FindEntry(PartnerDataList, partner);
}

CUserPartnerData::Entry CUserPartnerData::AddPartnerData(const CPartnerData* partner, double count) {
    return AddToEntry(PartnerDataList, partner, count);
}

bool CUserPartnerData::EquipPartner(int preset, int slot, const CPartnerData* partner) {
    return partner && DicEquipPartnerIds.Put(preset, slot, partner->Data_Id);
}

CUserPartnerData::Slot CUserPartnerData::GetStatAwakenDetailData(int slotId,
                                                                 const CPartnerData* partner) const {
    const Entry owned = GetUserPartnerDetailData(partner);
    return owned ? owned->GetStatAwakenDetailData(slotId) : nullptr;
}

CUserPartnerData::Slot CUserPartnerData::CreateStatAwakenDetailData(int slotId, int grade, int statId,
                                                                    double statValue, bool isLock,
                                                                    const Entry& partner) {
    if (!partner) return nullptr;
    const Slot slot = partner->AddStatAwakenDetailData(slotId, grade, statId, statValue, isLock);
    Queue(GetParam());
    return slot;
}

ColumnBag CUserPartnerData::GetPartnerDataParam(const CPartnerData* partner) {
    // The name must match the prefix used in Describe: Data_Id 7 gives "Partner_7".
    return partner ? GetParam({"Partner_" + ToText(partner->Data_Id)}) : ColumnBag();
}

}  // namespace lamp
