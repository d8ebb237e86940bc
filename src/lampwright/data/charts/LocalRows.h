#pragma once
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/types/EventTypes.h"

namespace lamp {

// Rows of the small tables that ship with the game (those of essences and clovers are enhancements).

struct CAdBuffData : CChartDataBase {
    int Adbuff_Id = 0;  // also its Data_Id
    int Stat_Id = 0;
    double Stat_Value = 0;  // as exact as a float
    float Buff_Time = 0;    // seconds
    std::string Icon;

    static void Describe(ColumnsOf<CAdBuffData> columns);
};
inline constexpr ListOf<CAdBuffData> AdBuffDataList;

struct CGiftData : CChartDataBase {
    int Gift_Id = 0, Gift_Index = 0;
    GiftType Gift_Type{};
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;

    static void Describe(ColumnsOf<CGiftData> columns);
};
inline constexpr ListOf<CGiftData> GiftDataList;

// A day on an attendance board; one id, one amount.
struct CAttendanceData : CChartDataBase {
    int Attendance_Id = 0, Attendance_Index = 0;
    AttendanceType Attendance_Type{};
    int Reward_Ids = 0;
    double Reward_Values = 0;

    static void Describe(ColumnsOf<CAttendanceData> columns);
};
inline constexpr ListOf<CAttendanceData> AttendanceDataList;

// A reward for time played during an event.
struct CEventChooData : CChartDataBase {
    int Playtime_Id = 0, Target_Event_Id = 0;
    float PlayTime = 0;
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;

    static void Describe(ColumnsOf<CEventChooData> columns);
};
inline constexpr ListOf<CEventChooData> EventChooDataList;

// A line that can be drawn for a slot of a walk's story.
struct CTakeWalkStringData : CChartDataBase {
    int TakeWalkString_Id = 0;
    int Event_String_Slot_Type = 0;
    std::string String_Key;

    static void Describe(ColumnsOf<CTakeWalkStringData> columns);
};
inline constexpr ListOf<CTakeWalkStringData> TakeWalkStringList;

}  // namespace lamp
