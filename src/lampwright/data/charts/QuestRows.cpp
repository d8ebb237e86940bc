/*
 * Describes quest rows; both mission classes extend the base description, which also evens out the
 * goals and copies Quest_Id to Data_Id.
 */
#include "lampwright/data/charts/QuestRows.h"

namespace lamp {

void CQuestBaseData::Describe(ColumnsOf<CQuestBaseData> columns) {
    CChartDataBase::Describe(columns);
    READ(Quest_Id, Progress_Type, Progress_Id, Progress_Default)
    columns.ReadIfPresent("Progress_Value", &CQuestBaseData::Progress_Values);
    // A list of exactly one goal, say 30, moves to Progress_Value and leaves the list empty. With
    // several goals, say 10, 20, 30, the list stays and Progress_Value remains 0, so an empty list
    // tells readers to use the single value.
    columns.Then([](CQuestBaseData& row) {
        if (row.Progress_Values.size() != 1) return;
        row.Progress_Value = row.Progress_Values[0];
        row.Progress_Values.clear();
    });
    READ_STRICTLY_IF_PRESENT(Reward_Ids, Reward_Values)
    READ(Menu_Open)
    columns.Then([](CQuestBaseData& row) { row.Data_Id = row.Quest_Id; });
}

void CMissionQuestData::Describe(ColumnsOf<CMissionQuestData> columns) {
    CQuestBaseData::Describe(columns);
    READ(Mission_Type, Complete_Value, Icon)
    columns.Then([](CMissionQuestData& row) { row.QuestType = lamp::QuestType::Mission; });
}

void CEventMissionData::Describe(ColumnsOf<CEventMissionData> columns) {
    CQuestBaseData::Describe(columns);
    READ(Target_Event_Id, Mission_Type, Complete_Value)
}

}  // namespace lamp
