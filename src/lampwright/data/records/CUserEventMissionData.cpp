#include "lampwright/data/records/CUserEventMissionData.h"

#include <algorithm>

#include "lampwright/data/charts/QuestRows.h"

namespace lamp {

// Of what is counted by the day or the week, no more than one goal is kept.
void CUserEventMissionData::Describe(RecordColumns& columns) {
    const auto& chart = EventMissionDataList();
    columns.Entries("Mission_", chart, MissionDataList, &CEventMissionData::Quest_Id);
    if (!columns.IsReading()) return;
    for (const CEventMissionData* row : chart) {
        const Entry mission = FindEntry(MissionDataList, row->Quest_Id);
        if (mission && (row->Mission_Type == MissionType::Daily || row->Mission_Type == MissionType::Weekly))
            mission->ProgressValue = std::min(mission->ProgressValue, row->Progress_Value);
    }
}

}  // namespace lamp
