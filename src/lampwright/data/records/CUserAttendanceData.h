#pragma once
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/types/EventTypes.h"

namespace lamp {

struct CAttendanceData;

// The attendance boards: the day reached on each, and the last day whose reward was taken; 0 before the
// first.
class CUserAttendanceData : public UserRecord<CUserAttendanceData> {
 public:
    int DailyIdx = 0, ReceivedDailyIdx = 0;
    int NewbieIdx = 0, ReceivedNewbieIdx = 0;
    int EventId = 0, EventIdx = 0, ReceivedFreeEventIdx = 0, ReceivedPremiumEventIdx = 0;
    int AnniversaryId = 0, AnniversaryIdx = 0, ReceivedAnniversaryIdx = 0;
    int SpringId = 0, SpringIdx = 0, ReceivedSpringIdx = 0;

    // A new day on the daily and the newcomers' board; queues the record when one of them moved. The daily
    // board begins again once all its rewards were taken.
    bool RefreshAttendanceIdx();

    // Of those two boards; others are 0 and cannot be set. Nothing below queues a save.
    int GetCurAttendanceIdx(AttendanceType board) const;
    int GetCurAttendanceIdx(const CAttendanceData& day) const;
    int GetReceivedAttendanceIdx(AttendanceType board) const;
    int GetReceivedAttendanceIdx(const CAttendanceData& day) const;
    void SetCurAttendanceIdx(AttendanceType board, int day);
    void SetReceivedAttendanceIdx(AttendanceType board, int day);

    int GetCurEventAttendanceIdx() const { return EventIdx; }
    int GetReceivedEventAttendanceIdx(bool isFree) const {
        return isFree ? ReceivedFreeEventIdx : ReceivedPremiumEventIdx;
    }
    void SetReceivedEventAttendanceIdx(int day, bool isFree) {
        (isFree ? ReceivedFreeEventIdx : ReceivedPremiumEventIdx) = day;
    }

    using UserRecord::GetParam;
    ColumnBag GetEventAttendanceParam() {
        return GetParam({"EventId", "EventIdx", "ReceivedFreeEventIdx", "ReceivedPremiumEventIdx"});
    }
    ColumnBag GetAnniversaryEventAttendanceParam() {
        return GetParam({"AnniversaryId", "AnniversaryIdx", "ReceivedAnniversaryIdx", "SpringId", "SpringIdx",
                         "ReceivedSpringIdx"});
    }

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    bool AdvanceDailyBoard();
    bool AdvanceNewbieBoard();
};
const std::shared_ptr<CUserAttendanceData>& UserAttendanceData();

}  // namespace lamp
