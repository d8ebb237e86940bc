#pragma once
#include <cstdint>
#include <vector>

#include "engine/Event.h"
#include "lampwright/data/records/CUserDataBase.h"

namespace lamp {

struct CWorldData;

// How far the player has come on the Long Road, and the rewards that follow from it.
class CUserStageData : public UserRecord<CUserStageData> {
 public:
    int CurStage = 1, MaxStage = 1;
    std::vector<int> ReceivedWorldRewardList;  // worlds
    int64_t DailyResetTimestamp = 0;
    int DailyRewardStage = 1;
    bool IsReceivedDailyReward = false;
    Event<> OnChangeDailyReward;

    int AddStageLevel();  // the new stage; both of these queue the record
    void ChangeCurStage(int stage);

    // These queue nothing; the first and the last are false when the reward was taken before.
    bool ReceiveWorldReward(const CWorldData* world);
    void ResetDailyRewardStage();
    bool ReceiveDailyReward();

    using UserRecord::GetParam;
    ColumnBag GetMaxStageParam() { return GetParam({"MaxStage"}); }
    ColumnBag GetDailyRewardStageParam() {
        return GetParam({"DailyResetTimestamp", "DailyRewardStage", "IsReceivedDailyReward"});
    }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserStageData>& UserStageData();

}  // namespace lamp
