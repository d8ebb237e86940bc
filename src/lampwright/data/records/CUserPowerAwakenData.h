#pragma once
#include <memory>

#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

// One slot of a group of power awakening, and the bonus that was rolled for it.
struct CUserPowerAwakenDetailData {
    int PowerAwakenId = 0, PowerAwakenType = 0;  // the chart row's id and group
    int SlotId = 0;
    GradeType Grade = GradeType::None;  // None: empty
    int StatId = 0;
    double StatValue = 0;
    bool IsLock = false;  // rolls and resets leave it alone

    void Reset();
};

// The slots of power awakening. Only grade and lock are stored: what a grade gives is for the chart to say.
// Nothing here queues a save.
class CUserPowerAwakenData : public UserRecord<CUserPowerAwakenData> {
 public:
    using Entry = std::shared_ptr<CUserPowerAwakenDetailData>;

    SharedList<CUserPowerAwakenDetailData> PowerAwakenDataList;

    Entry GetUserPowerAwakenDetailData(int powerAwakenType, int slotId) const;
    Entry GetUserPowerAwakenDetailData(const CPowerAwakeningData* row) const {
        return row ? GetUserPowerAwakenDetailData(row->PowerAwakening_Type, row->Slot_Id) : nullptr;
    }
    SharedList<CUserPowerAwakenDetailData> GetUserPowerAwakenDetailDatas(int powerAwakenType) const;
    Entry CreatePowerAwakenData(int powerAwakenId, int powerAwakenType, int slotId,
                                GradeType grade = GradeType::None, int statId = 0, double statValue = 0,
                                bool isLock = false);

    using UserRecord::GetParam;
    ColumnBag GetParam(int powerAwakenType, int slotId);
    ColumnBag GetParam(const CPowerAwakeningData* row) {
        return row ? GetParam(row->PowerAwakening_Type, row->Slot_Id) : ColumnBag();
    }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserPowerAwakenData>& UserPowerAwakenData();

}  // namespace lamp
