/*
 * Ties the columns of the event and pass charts to the fields of their rows. Each Describe begins
 * with that of its base, so the inherited columns are declared before the row's own. One column of
 * the pass chart needs a reader of its own, because its cell and its field hold different number
 * types.
 */
#include "lampwright/data/charts/EventRows.h"

namespace lamp {

void CEventData::Describe(ColumnsOf<CEventData> columns) {
    CChartDataBase::Describe(columns);
    READ(Event_Id, Open)
    READ_IF_PRESENT(StartTime, EndTime)
}

// CEventDPSData takes this over unchanged and CEventStageData builds on it, so a column added here
// reaches both charts.
void CEventGoalData::Describe(ColumnsOf<CEventGoalData> columns) {
    CChartDataBase::Describe(columns);
    READ(Index, Goal, Target_Event_Id)
    READ_IF_PRESENT(Reward_Ids, Reward_Values)
}

void CEventStageData::Describe(ColumnsOf<CEventStageData> columns) {
    CEventGoalData::Describe(columns);
    READ(EventStage_Id)
}

void CEventAttendanceData::Describe(ColumnsOf<CEventAttendanceData> columns) {
    CChartDataBase::Describe(columns);
    READ(Attendance_Id, Target_Event_Id, Attendance_Index, Pass_Type)
    READ_IF_PRESENT(Reward_Ids, Reward_Values)
}

void CEventBingoRewardData::Describe(ColumnsOf<CEventBingoRewardData> columns) {
    CChartDataBase::Describe(columns);
    READ(Target_Event_Id, Bingo_Id, Bingo_Level)
    READ_IF_PRESENT(Reward_Ids, Reward_Values, Reward_Increase_Values, Need_Bingo_Numbers)
}

void CMarbleData::Describe(ColumnsOf<CMarbleData> columns) {
    CChartDataBase::Describe(columns);
    READ(Marble_Id, Marble_Type, Reward_Ids, Reward_Values, Complete_Counts, Target_Event_Id)
}

void CAnniversaryEventData::Describe(ColumnsOf<CAnniversaryEventData> columns) {
    CChartDataBase::Describe(columns);
    READ(Index, Reward_Id, Reward_Value, Grade, Rate)
}

void CPassData::Describe(ColumnsOf<CPassData> columns) {
    CChartDataBase::Describe(columns);
    READ(Pass_Id, Pass_Index, Pass_Type, Complete_Value, Reward_Ids)
    columns.Cell("Reward_Value", [](CPassData& row, CellView cell) {
        // Read as int, then widened to the double the field holds: 5 and 10 become 5.0 and 10.0.
        // The list is replaced even when ReadCell reports a fault, which is passed on.
        std::vector<int> amounts;
        CellFault fault = ReadCell(amounts, cell);
        row.Reward_Value.assign(amounts.begin(), amounts.end());
        return fault;
    });
}

}  // namespace lamp
