/*
 * Moves the player along the stages and records which world and daily rewards were taken. Moving
 * queues the whole record at once, while a reward only changes the fields and leaves saving to the
 * caller.
 */
#include "lampwright/data/records/CUserStageData.h"

#include <algorithm>

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

void CUserStageData::Describe(RecordColumns& columns) {
    COLUMNS(CurStage, MaxStage, DailyRewardStage, DailyResetTimestamp, ReceivedWorldRewardList,
            IsReceivedDailyReward)
    if (!columns.IsReading()) return;
    // The order matters, as each value is the lower bound of the next: 8, 5 and 3 come out as 8, 8
    // and 8.
    CurStage = std::max(CurStage, 1);
    MaxStage = std::max(MaxStage, CurStage);
    DailyRewardStage = std::max(DailyRewardStage, MaxStage);
    std::ranges::sort(ReceivedWorldRewardList);
}

int CUserStageData::AddStageLevel() {
    CurStage = std::min(CurStage + 1, Charts().LastStageId());
    MaxStage = std::max(MaxStage, CurStage);
    Queue(GetParam());
    return CurStage;
}

void CUserStageData::ChangeCurStage(int stage) {
    CurStage = stage;
    Queue(GetParam());
}

bool CUserStageData::ReceiveWorldReward(const CWorldData* world) {
    if (!world || std::ranges::count(ReceivedWorldRewardList, world->World_Id)) return false;
    ReceivedWorldRewardList.push_back(world->World_Id);
    return true;
}

// The daily reward is set by the highest stage at this moment; AddStageLevel does not raise it,
// though reading the record can. Listeners are called last and see the new values.
void CUserStageData::ResetDailyRewardStage() {
    IsReceivedDailyReward = false;
    DailyRewardStage = MaxStage;
    DailyResetTimestamp = ServerClock().GetCurrentTimeStamp();
    OnChangeDailyReward.Raise();
}

bool CUserStageData::ReceiveDailyReward() {
    // The exchange sets the flag and returns its old value, so a repeated call raises no event.
    if (std::exchange(IsReceivedDailyReward, true)) return false;
    OnChangeDailyReward.Raise();
    return true;
}

}  // namespace lamp
