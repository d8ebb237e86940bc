/*
 * Keeps event missions in a list and reads or writes each under a column named after its quest id.
 * Progress is changed on the entries themselves, and the bag for one quest is then taken by id.
 */
#pragma once
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

// The missions of the special event and of the anniversary. Nothing here queues a save.
class CUserEventMissionData : public UserRecord<CUserEventMissionData> {
 public:
    using Entry = std::shared_ptr<CUserMissionDetailData>;

    SharedList<CUserMissionDetailData> MissionDataList;

    // Appends without a search, so the caller must know that the quest has no entry yet.
    Entry CreateUserMissionDetailData(int questId, double progress, int completeCount,
                                      bool isRewardReceived) {
        return MissionDataList.emplace_back(
            std::make_shared<CUserMissionDetailData>(questId, progress, completeCount, isRewardReceived));
    }

    using UserRecord::GetParam;
    ColumnBag GetParam(int questId) { return GetParam({"Mission_" + ToText(questId)}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserEventMissionData>& UserEventMissionData();

}  // namespace lamp
