#pragma once
#include <cstdint>
#include <memory>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CAdBuffData;
struct CTakeWalkData;

// The records of the buffs that run for a while: those for watching advertisements, and those found on walks.
// Nothing here queues a save.

// When a buff ends, in seconds of the server's clock.
struct BuffEntry {
    int Id = 0;
    int64_t EndTimestamp = 0;  // 0: not running

    float RemainTime() const;    // seconds, never below 0
    void Extend(float seconds);  // from its end, or from now; never further than ten hours
};
using CUserAdBuffDetailData = BuffEntry;
using CUserWalkBuffDetailData = BuffEntry;

class CUserAdBuffData : public UserRecord<CUserAdBuffData> {
 public:
    using Entry = std::shared_ptr<CUserAdBuffDetailData>;

    SharedList<CUserAdBuffDetailData> AdBuffDataList;
    int FreeAdGold = 1, FreeAdExp = 1, FreeAdDash = 1;  // times without an advertisement
    bool AdSkip = false;                                // owns what ends all advertisements; never stored

    Entry CreateAdBuffDetailData(const CAdBuffData* row);  // or the one that there is

 protected:
    void Describe(RecordColumns& columns) override;
};

class CUserWalkBuffData : public UserRecord<CUserWalkBuffData> {
 public:
    using Entry = std::shared_ptr<CUserWalkBuffDetailData>;

    SharedList<CUserWalkBuffDetailData> WalkBuffDataList;
    double TakeWalkStatValue = 0;  // what the last walk has brought; 0: nothing

    Entry CreateWalkBuffDetailData(const CTakeWalkData* row);  // or the one that there is

 protected:
    void Describe(RecordColumns& columns) override;
};

}  // namespace lamp
