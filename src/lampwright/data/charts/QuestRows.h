#pragma once
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/types/QuestTypes.h"

namespace lamp {

// Rows of the charts of quests and missions. Rewards are ids with amounts side by side.

struct CQuestBaseData : CChartDataBase {
    int Quest_Id = 0;  // also its Data_Id
    ProgressType Progress_Type{};
    int Progress_Id = 0;
    double Progress_Default = 0;
    double Progress_Value = 0;            // one goal,
    std::vector<double> Progress_Values;  // or one a step
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;
    int Menu_Open = 0;  // 0: none
    lamp::QuestType QuestType = lamp::QuestType::Guide;

    static void Describe(ColumnsOf<CQuestBaseData> columns);
};
struct CGuideQuestData : CQuestBaseData {};
inline constexpr ListOf<CGuideQuestData> GuideQuestDataList;

struct CMissionQuestData : CQuestBaseData {
    MissionType Mission_Type{};
    int Complete_Value = 0;
    std::string Icon;

    static void Describe(ColumnsOf<CMissionQuestData> columns);
};
inline constexpr ListOf<CMissionQuestData> MissionQuestDataList;

struct CEventMissionData : CQuestBaseData {
    int Target_Event_Id = 0;
    MissionType Mission_Type{};
    int Complete_Value = 0;

    static void Describe(ColumnsOf<CEventMissionData> columns);
};
inline constexpr ListOf<CEventMissionData> EventMissionDataList;

}  // namespace lamp
