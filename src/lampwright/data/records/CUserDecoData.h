/*
 * Keeps a list of owned decorations, each an item entry with a level on top. Finding and adding go
 * through the shared helpers for owned entries, with the chart row as the key. A change stays in
 * memory until a caller takes the matching bag and has it saved.
 */
#pragma once
#include <memory>

#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CUserDecoDetailData : CUserItemDetailData {
    int Level = 0;
    int FailedCount = 0;

    using CUserItemDetailData::CUserItemDetailData;
    void Describe(RecordColumns& columns) override {
        CUserItemDetailData::Describe(columns);
        COLUMNS(Level)
        columns.Write("FailedCount", FailedCount);
    }
};

// The decorations that the player owns. Nothing here queues a save.
class CUserDecoData : public UserRecord<CUserDecoData> {
 public:
    using Entry = std::shared_ptr<CUserDecoDetailData>;

    SharedList<CUserDecoDetailData> DecoDetailDatas;

    Entry GetUserDecoDetailData(const CItemDataBase* decoration) const {
        return FindEntry(DecoDetailDatas, decoration);
    }
    Entry GetUserItemDetailData(const CItemDataBase* item) const { return FindEntry(DecoDetailDatas, item); }
    bool AddItem(const CItemDataBase* item, double count) {
        return AddToEntry(DecoDetailDatas, item, count) != nullptr;
    }
    Entry CreateUserDecoDetailData(int dataId, int level, double count);  // none when it is owned already

    using UserRecord::GetParam;
    // An item with Data_Id 12 gives the one column Deco_12. Without an item the bag is empty, so a
    // caller cannot end up with the whole row by mistake.
    ColumnBag GetParam(const CItemDataBase* item) {
        return item ? GetParam({"Deco_" + ToText(item->Data_Id)}) : ColumnBag();
    }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserDecoData>& UserDecoData();

}  // namespace lamp
