#pragma once
#include <cstdint>
#include <memory>

#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CUserGogoDetailData : CUserItemDetailData {
    int Level = 0;
    int FailedCount = 0;  // attempts to enhance it since the last success

    using CUserItemDetailData::CUserItemDetailData;
    void Describe(RecordColumns& columns) override {
        CUserItemDetailData::Describe(columns);
        COLUMNS(Level, FailedCount)
    }
};

// What was excavated, and the timed boxes: when they were last emptied and what was drawn for them since.
// Nothing here queues a save.
class CUserGogoData : public UserRecord<CUserGogoData> {
 public:
    using Entry = std::shared_ptr<CUserGogoDetailData>;

    SharedList<CUserGogoDetailData> GogoDataList;
    int64_t ReceiveTimestamp = 0;  // 0: never started
    SharedList<CUserItemDetailData> ReceiveItemList;

    Entry GetUserGogoDetailData(const CItemDataBase* gogoItem) const {
        return FindEntry(GogoDataList, gogoItem);
    }
    Entry GetUserItemDetailData(const CItemDataBase* item) const { return FindEntry(GogoDataList, item); }
    bool AddItem(const CItemDataBase* item, double count) {
        return AddToEntry(GogoDataList, item, count) != nullptr;
    }
    Entry CreateUserGogoDetailData(int dataId, int level, double count);  // none when it is owned already

    using UserRecord::GetParam;
    ColumnBag GetParam(const CItemDataBase* item) {
        return item ? GetParam({"Gogo_" + ToText(item->Data_Id)}) : ColumnBag();
    }
    ColumnBag GetReceiveTimestampParam() { return GetParam({"ReceiveTimestamp"}); }
    ColumnBag GetReceiveItemListParam() { return GetParam({"ReceiveItemList"}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserGogoData>& UserGogoData();

}  // namespace lamp
