#pragma once
#include <vector>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CEventData;

struct CUserEventDetailData {
    int Id = 0;
    int ReceivedIdx = 0;  // the last step whose reward was taken
};

// Rewards taken in each event, and the counters of the two that come back: the special event and that of the
// anniversary, whose second set of counters is called Spring.
class CUserEventData : public UserRecord<CUserEventData> {
 public:
    using Entry = std::shared_ptr<CUserEventDetailData>;

    SharedList<CUserEventDetailData> EventDataList;
    float PlayTime = 0;  // seconds since the day's refresh
    int64_t LastResetTimestamp = 0;
    int EventRepeatIdx = -1;  // how often it has come back; -1: not yet known
    int64_t AnniversaryResetTime = 0;
    int AnniversaryRewardResetCount = 0;
    std::vector<int> ReceivedAnniversaryRewards;
    float SpringPlayTime = 0;
    int64_t SpringLastResetTimestamp = 0;
    int SpringEventRepeatIdx = -1;
    int64_t SpringResetTime = 0;
    int SpringRewardResetCount = 0;
    std::vector<int> SpringReceivedRewards;  // draws since the last reset

    int GetEventReceivedIdx(const CEventData* event) const;
    void SetEventReceivedIdx(const CEventData* event, int index);  // never back; queues the record

    // All rewards can be drawn again. Gives how often that has happened; queues nothing.
    int ResetSpringReward();
    int ResetAnniversaryReward();

    using UserRecord::GetParam;
    ColumnBag GetParam(const CEventData* event);  // empty when the player has no part in it
    ColumnBag GetEventPlayTimeParam() { return GetParam({"PlayTime", "SpringPlayTime"}); }
    ColumnBag GetEventLastResetTimestampParam() {
        return GetParam({"LastResetTimestamp", "SpringLastResetTimestamp"});
    }
    ColumnBag GetEventRepeatIdxParam() const;
    ColumnBag GetAnniversaryResetTimeParam();
    ColumnBag GetAnniversaryRewardParam();

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    Entry Find(const CEventData* event) const;
};
const std::shared_ptr<CUserEventData>& UserEventData();

}  // namespace lamp
