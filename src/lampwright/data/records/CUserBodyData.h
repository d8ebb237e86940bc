#pragma once
#include <memory>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

// Slots 1 to 6 train, slot 7 evolves.
inline constexpr int trainedSlots = 6, evolutionSlot = 7;

// How far one part of the body is trained.
struct CUserBodyDetailData {
    int SlotNum = 0;
    int Step = 0;
};

// Body training. A slot has an entry once it was trained. Nothing here queues a save.
class CUserBodyData : public UserRecord<CUserBodyData> {
 public:
    using Entry = std::shared_ptr<CUserBodyDetailData>;

    int BodyLevel = 1;
    int FailedCount = 0;  // attempts since the last success
    SharedList<CUserBodyDetailData> BodyDataList;

    Entry GetUserBodyDetailData(int slotNumber) const;
    Entry CreateBodyDetailData(int slotNumber, int step) {
        return BodyDataList.emplace_back(
            std::make_shared<CUserBodyDetailData>(CUserBodyDetailData{slotNumber, step}));
    }

    using UserRecord::GetParam;
    ColumnBag GetParam(const Entry& slot) { return slot ? GetParam(slot->SlotNum, slot->Step) : ColumnBag(); }
    ColumnBag GetParam(int slotNumber, int step) const;  // that step, whatever the slot holds
    ColumnBag GetFailedCountParam() { return GetParam({"FailedCount"}); }
    ColumnBag GetBodyLevelParam() { return GetParam({"BodyLevel"}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserBodyData>& UserBodyData();

}  // namespace lamp
