#pragma once
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CQuestBaseData;

// The guide quest that is on, and how far the missions are. Rules and resets are the quest manager's, which
// changes the entries themselves. Nothing here queues a save.
class CUserQuestData : public UserRecord<CUserQuestData> {
 public:
    using Entry = std::shared_ptr<CUserQuestDetailData>;

    Entry GuideQuest = std::make_shared<CUserQuestDetailData>();  // never none; without a quest its id is 0
    SharedList<CUserMissionDetailData> MissionDataList;

    // These replace the guide quest.
    Entry CreateGuideQuest(int questId, double progress, bool isRewardReceived);
    Entry CreateGuideQuest(const CQuestBaseData& quest, bool isRewardReceived);
    // And this does with that of a guide quest; a mission gets one more entry.
    Entry CreateUserQuestDetailData(const CQuestBaseData* quest, double progress, int completeCount,
                                    bool isRewardReceived);
    // What the player has done already before a guide quest begins.
    double GetDefaultProgressValue(const CQuestBaseData& quest) const;

    using UserRecord::GetParam;
    ColumnBag GetGuideQuestParam() { return GetParam({"GuideQuest"}); }
    ColumnBag GetMissionParam() { return GetParam({"Mission_"}); }
    ColumnBag GetMissionParam(int questId) { return GetParam({"Mission_" + ToText(questId)}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserQuestData>& UserQuestData();

}  // namespace lamp
