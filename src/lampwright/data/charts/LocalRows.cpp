/*
 * Describes the columns of the tables loaded from local files; ids, amounts and other numbers go
 * through READ_STRICTLY, icons and text keys through READ.
 */
#include "lampwright/data/charts/LocalRows.h"

namespace lamp {

void CAdBuffData::Describe(ColumnsOf<CAdBuffData> columns) {
    CChartDataBase::Describe(columns);
    READ_STRICTLY(Adbuff_Id, Stat_Id, Stat_Value, Buff_Time)
    READ(Icon)
    columns.Then([](CAdBuffData& row) {
        // The table has no Data_Id column of its own, so the id is copied from Adbuff_Id. Passing
        // the value through float drops the digits a float cannot hold: 0.1 becomes about
        // 0.100000001, and comparisons with a plain double 0.1 fail.
        row.Data_Id = row.Adbuff_Id;
        row.Stat_Value = static_cast<float>(row.Stat_Value);
    });
}

void CGiftData::Describe(ColumnsOf<CGiftData> columns) {
    CChartDataBase::Describe(columns);
    READ_STRICTLY(Gift_Id, Gift_Index, Gift_Type, Reward_Ids, Reward_Values)
}

void CAttendanceData::Describe(ColumnsOf<CAttendanceData> columns) {
    CChartDataBase::Describe(columns);
    READ_STRICTLY(Attendance_Id, Attendance_Index, Attendance_Type, Reward_Ids, Reward_Values)
}

void CEventChooData::Describe(ColumnsOf<CEventChooData> columns) {
    CChartDataBase::Describe(columns);
    READ_STRICTLY(Playtime_Id, Target_Event_Id, PlayTime, Reward_Ids, Reward_Values)
}

void CTakeWalkStringData::Describe(ColumnsOf<CTakeWalkStringData> columns) {
    CChartDataBase::Describe(columns);
    READ_STRICTLY(TakeWalkString_Id, Event_String_Slot_Type)
    READ(String_Key)
}

}  // namespace lamp
