#pragma once
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CAdBuffData;
struct CTakeWalkData;

// Until when the buffs last that advertisements and walks give. Nothing here queues a save.

struct CUserBuffDetailData {
    int Id = 0;
    int64_t EndTimestamp = 0;  // Unix seconds; 0: it does not run
};
using CUserAdBuffDetailData = CUserBuffDetailData;
using CUserWalkBuffDetailData = CUserBuffDetailData;

class BuffRecord : public CUserDataBase {
 public:
    using Entry = std::shared_ptr<CUserBuffDetailData>;
    using BuffList = SharedList<CUserBuffDetailData>;

 protected:
    static Entry FindOrMake(BuffList& list, int id);
    template <class Row>
    static void DescribeBuffs(RecordColumns& columns, const std::string& prefix,
                              const std::vector<const Row*>& table, int Row::*id, BuffList& list);
};

class CUserAdBuffData : public UserRecord<CUserAdBuffData, BuffRecord> {
 public:
    BuffList AdBuffDataList;                            // one for each row of the table, once loaded
    int FreeAdGold = 1, FreeAdExp = 1, FreeAdDash = 1;  // what is left to use without an advertisement
    bool AdSkip = false;                                // owned; never stored

    Entry CreateAdBuffDetailData(const CAdBuffData* buff);  // or the one that there is

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserAdBuffData>& UserAdBuffData();

class CUserWalkBuffData : public UserRecord<CUserWalkBuffData, BuffRecord> {
 public:
    BuffList WalkBuffDataList;     // one for each row of the table, once loaded
    double TakeWalkStatValue = 0;  // what every walk buff gives; 0: none was chosen

    Entry CreateWalkBuffDetailData(const CTakeWalkData* walk);  // or the one that there is

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserWalkBuffData>& UserWalkBuffData();

}  // namespace lamp
