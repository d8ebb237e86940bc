#pragma once
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/types/EventTypes.h"
#include "lampwright/types/ItemTypes.h"
#include "lampwright/types/StoreTypes.h"

namespace lamp {

// Rows of the charts of events and passes. Rewards are ids with amounts side by side.

struct CEventData : CChartDataBase {
    int Event_Id = 0;
    DateTime StartTime, EndTime;  // UTC
    OpenType Open{};

    static void Describe(ColumnsOf<CEventData> columns);
};
inline constexpr ListOf<CEventData> EventDataList;

// A step of a standing event: something to reach, and what that brings.
struct CEventGoalData : CChartDataBase {
    int Index = 0;
    double Goal = 0;
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;
    int Target_Event_Id = 0;

    static void Describe(ColumnsOf<CEventGoalData> columns);
};
struct CEventStageData : CEventGoalData {
    int EventStage_Id = 0;

    static void Describe(ColumnsOf<CEventStageData> columns);
};
inline constexpr ListOf<CEventStageData> EventStageDataList;
struct CEventDPSData : CEventGoalData {};
inline constexpr ListOf<CEventDPSData> EventDpsDataList;

struct CEventAttendanceData : CChartDataBase {
    int Attendance_Id = 0;
    int Target_Event_Id = 0;
    int Attendance_Index = 0;  // day on the board
    PassType Pass_Type{};
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;

    static void Describe(ColumnsOf<CEventAttendanceData> columns);
};
inline constexpr ListOf<CEventAttendanceData> EventAttendanceDataList;

struct CEventBingoRewardData : CChartDataBase {
    int Target_Event_Id = 0;
    int Bingo_Id = 0, Bingo_Level = 0;
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values, Reward_Increase_Values;
    std::vector<int> Need_Bingo_Numbers;  // complete the line

    static void Describe(ColumnsOf<CEventBingoRewardData> columns);
};
inline constexpr ListOf<CEventBingoRewardData> EventBingoDataList;

// A field of the marble board, or a reward for going round it. One id, one amount.
struct CMarbleData : CChartDataBase {
    int Marble_Id = 0;
    MarbleType Marble_Type{};
    int Reward_Ids = 0;
    double Reward_Values = 0;
    int Complete_Counts = 0;
    int Target_Event_Id = 0;

    static void Describe(ColumnsOf<CMarbleData> columns);
};
inline constexpr ListOf<CMarbleData> MarbleDataList;

struct CAnniversaryEventData : CChartDataBase {
    int Index = 0;
    int Reward_Id = 0;
    double Reward_Value = 0;
    GradeType Grade{};
    float Rate = 0;

    static void Describe(ColumnsOf<CAnniversaryEventData> columns);
};
inline constexpr ListOf<CAnniversaryEventData> AnniversaryEventDataList;

struct CPassData : CChartDataBase {
    int Pass_Id = 0, Pass_Index = 0;
    int Complete_Value = 0;
    int Pass_Type = 0;  // a PassType, or one of the numbers between them
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Value;  // whole numbers

    static void Describe(ColumnsOf<CPassData> columns);
};
inline constexpr ListOf<CPassData> PassDataList;

}  // namespace lamp
