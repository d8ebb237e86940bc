#pragma once
#include <memory>

#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

// The accessories of one slot, each piece on its own: two of a kind may differ. Nothing here queues a save.
class CUserAccData : public CUserDataBase {
 public:
    using Entry = std::shared_ptr<CUserAccDetailData>;
    using Stats = SharedList<CUserStatDetailData>;

    SharedList<CUserAccDetailData> ItemDataList;

    Entry GetUserDetailItemData(const CAccItemData* accessory, int subId) const;
    Entry AddAccItemData(const CAccItemData* accessory, const Entry& source);  // a copy, not locked
    Entry CreateUserAccDetailData(int dataId, int level, double count, const Stats& stats);
    void RemoveUserDetailItemData(const Entry& piece) { std::erase(ItemDataList, piece); }

    // The column of one piece; an empty text when it is gone.
    using CUserDataBase::GetParam;
    ColumnBag GetParam(const CAccItemData* accessory, int subId) const;
    ColumnBag GetParam(const Entry& piece) const;
    // Pieces are read under any name and written under their own: the old one would bring back what is gone.
    bool KeepsUnknown(const std::string&) const override { return false; }

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    int FreeSubId(int dataId) const;
};

class CUserRingData : public UserRecord<CUserRingData, CUserAccData> {};
const std::shared_ptr<CUserRingData>& UserRingData();
class CUserNecklaceData : public UserRecord<CUserNecklaceData, CUserAccData> {};
const std::shared_ptr<CUserNecklaceData>& UserNecklaceData();
class CUserEarringData : public UserRecord<CUserEarringData, CUserAccData> {};
const std::shared_ptr<CUserEarringData>& UserEarringData();

}  // namespace lamp
