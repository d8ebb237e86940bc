/*
 * Moves two attendance boards on by a day and gives access to their counters by board type.
 * RefreshAttendanceIdx takes the length of each board from the chart, lets both advance and queues
 * the record if either did. The setters change the fields alone, so their caller has to save.
 */
#include "lampwright/data/records/CUserAttendanceData.h"

#include <algorithm>

#include "lampwright/data/charts/LocalRows.h"

namespace lamp {

void CUserAttendanceData::Describe(RecordColumns& columns) {
    COLUMNS(DailyIdx, ReceivedDailyIdx, NewbieIdx, ReceivedNewbieIdx, EventId, EventIdx, ReceivedFreeEventIdx,
            ReceivedPremiumEventIdx, AnniversaryId, AnniversaryIdx, ReceivedAnniversaryIdx, SpringId,
            SpringIdx, ReceivedSpringIdx)
}

// 0: there is no such board.
static int LastDay(const std::vector<const CAttendanceData*>& days, AttendanceType board) {
    int last = 0;
    // The last matching row wins, so the board's rows must stand in ascending order of day.
    for (const CAttendanceData* day : days)
        if (day->Attendance_Type == board) last = day->Attendance_Index;
    return last;
}

bool CUserAttendanceData::RefreshAttendanceIdx() {
    // Both calls are made before the test; joined by || in the condition, a daily move would skip
    // the newcomers' board.
    const bool dailyMoved = AdvanceDailyBoard(), newbieMoved = AdvanceNewbieBoard();
    if (!dailyMoved && !newbieMoved) return false;
    Queue(GetParam());
    return true;
}

bool CUserAttendanceData::AdvanceDailyBoard() {
    const int last = LastDay(AttendanceDataList(), AttendanceType::Daily);
    if (last < 1) return false;
    // The chart may now be shorter than the stored progress. With 7 days, a stored 10 and 10
    // become 7 and 7, and the board then starts again at day 1 with nothing received.
    DailyIdx = std::min(DailyIdx, last);
    ReceivedDailyIdx = std::min(ReceivedDailyIdx, last);
    if (DailyIdx < last) {
        ++DailyIdx;
        return true;
    }
    if (ReceivedDailyIdx != DailyIdx) return false;  // it waits until the player has taken everything
    DailyIdx = 1;
    ReceivedDailyIdx = 0;
    return true;
}

bool CUserAttendanceData::AdvanceNewbieBoard() {
    const int last = LastDay(AttendanceDataList(), AttendanceType::Newbie);
    if (last < 1) return false;
    // Taken before the index changes. On the last day it is false and the index stays; unlike the
    // daily board, this one does not start again.
    const bool moves = NewbieIdx < last;
    NewbieIdx = std::min(NewbieIdx + 1, last);
    return moves;
}

int CUserAttendanceData::GetCurAttendanceIdx(AttendanceType board) const {
    return board == AttendanceType::Newbie ? NewbieIdx : board == AttendanceType::Daily ? DailyIdx : 0;
}
int CUserAttendanceData::GetCurAttendanceIdx(const CAttendanceData& day) const {
    return GetCurAttendanceIdx(day.Attendance_Type);
}

int CUserAttendanceData::GetReceivedAttendanceIdx(AttendanceType board) const {
    if (board == AttendanceType::Newbie) return ReceivedNewbieIdx;
    return board == AttendanceType::Daily ? ReceivedDailyIdx : 0;
}
int CUserAttendanceData::GetReceivedAttendanceIdx(const CAttendanceData& day) const {
    return GetReceivedAttendanceIdx(day.Attendance_Type);
}

void CUserAttendanceData::SetCurAttendanceIdx(AttendanceType board, int day) {
    if (board == AttendanceType::Newbie) NewbieIdx = day;
    if (board == AttendanceType::Daily) DailyIdx = day;
}

void CUserAttendanceData::SetReceivedAttendanceIdx(AttendanceType board, int day) {
    if (board == AttendanceType::Newbie) ReceivedNewbieIdx = day;
    if (board == AttendanceType::Daily) ReceivedDailyIdx = day;
}

}  // namespace lamp
