#pragma once
#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/EquipPresets.h"

namespace lamp {

// The companions that walk with the player, and which ones each preset takes along. What gives a slot gives
// none when the partner is not owned or the slot not open.
class CUserPartnerData : public UserRecord<CUserPartnerData> {
 public:
    using Entry = std::shared_ptr<CUserPartnerDetailData>;
    using Slot = AwakenedEntry::Slot;

    SharedList<CUserPartnerDetailData> PartnerDataList;
    EquipPresets DicEquipPartnerIds;

    void Init() override;

    Entry GetUserPartnerDetailData(const CPartnerData* partner) const;
    Slot GetStatAwakenDetailData(int slotId, const CPartnerData* partner) const;
    std::vector<int>& GetEquipPartnerIDs(int preset) { return DicEquipPartnerIds[preset]; }

    // These queue nothing.
    Entry AddPartnerData(const CPartnerData* partner, double count);
    bool EquipPartner(int preset, int slot, const CPartnerData* partner);
    bool UnequipPartner(int preset, int slot) { return DicEquipPartnerIds.Put(preset, slot, 0); }

    // Opens a slot, and queues the record.
    Slot CreateStatAwakenDetailData(int slotId, int grade, int statId, double statValue, bool isLock,
                                    const Entry& partner);

    using UserRecord::GetParam;
    ColumnBag GetPartnerDataParam(const CPartnerData* partner);  // empty for one that is not owned
    ColumnBag GetEquipPartnerParam() { return GetParam({"Equip_"}); }
    ColumnBag GetEquipPartnerParam(int preset) { return GetParam({"Equip_" + ToText(preset)}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserPartnerData>& UserPartnerData();

}  // namespace lamp
