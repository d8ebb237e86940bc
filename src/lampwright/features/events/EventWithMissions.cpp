/*
 * Joins the chart's missions to the player's entries for one event, counts progress into them and
 * pays what is done. SetupEvent must run first, since the other methods work on the list it
 * builds. The entries are shared with the player's record, so counting and claiming change the
 * record directly and then queue it for saving. Listeners hear of progress and of rewards that
 * come or go through the events raised here.
 */
#include "lampwright/features/events/EventWithMissions.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/CUserEventMissionData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/features/events/QuestProgress.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

bool InGameEventMissionData::CanReceive() const {
    // A goal of 0 can never be received, which also keeps the claim from dividing by zero.
    const double goal = eventMissionData->Progress_Value;
    return !IsReceived() && goal > 0 && userMissionDetailData->ProgressValue >= goal;
}

bool InGameEventMissionData::IsReceived() const {
    return userMissionDetailData->IsReceivedReward;
}

void EventWithMissions::SetupEvent(EventType event) {
    curEventData = FindEvent(event);
    // Cleared before the test, so that an event that is over leaves no missions of an earlier
    // setup behind.
    inGameEventMissionDataList.clear();
    if (!curEventData || IsOver(*curEventData)) {
        curEventData = nullptr;
        return;
    }
    for (const CEventMissionData* row : EventMissionDataList()) {
        if (row->Target_Event_Id != curEventData->Event_Id) continue;
        auto entry = FindEntry(UserEventMissionData()->MissionDataList, row->Quest_Id);
        // A mission the player has no entry for starts at the row's default progress.
        if (!entry)
            entry = UserEventMissionData()->CreateUserMissionDetailData(row->Quest_Id, row->Progress_Default,
                                                                        0, false);
        inGameEventMissionDataList.push_back({row, entry});
    }
}

void EventWithMissions::RestartMissions() {
    for (const auto& [row, entry] : inGameEventMissionDataList)
        if (row->Mission_Type != MissionType::Complete)
            *entry = CUserMissionDetailData(row->Quest_Id, row->Progress_Default, 0, false);
    Records().AddSaveUserData(*UserEventMissionData(), UserEventMissionData()->GetParam());
}

bool EventWithMissions::CanReceiveEventMission() const {
    return std::ranges::any_of(inGameEventMissionDataList, &InGameEventMissionData::CanReceive);
}

void EventWithMissions::CheckAndAddQuest(ProgressType type, int progressId, double value) {
    for (const InGameEventMissionData& mission : inGameEventMissionDataList) {
        const CEventMissionData& row = *mission.eventMissionData;
        CUserMissionDetailData& entry = *mission.userMissionDetailData;
        // Progress may run ahead by as many completions as remain. With a goal of 10, 3
        // completions allowed and 1 already claimed, the cap is 10 * (3 - 1) = 20.
        const double most = row.Progress_Value * (row.Complete_Value - entry.CompleteCount);
        if (!CountsFor(row, type, progressId) || mission.IsReceived() || entry.ProgressValue >= most)
            continue;
        // Remembered before the change, so that the news of a reward goes out only when the goal
        // is crossed and not with each further step.
        const bool wasDone = mission.CanReceive();
        entry.ProgressValue = std::min(most, ProgressAfter(row, entry.ProgressValue, value));
        Records().AddSaveUserData(*UserEventMissionData(), UserEventMissionData()->GetParam(row.Quest_Id),
                                  SaveDataType::Auto);
        OnChangeMission.Raise();
        if (!wasDone && mission.CanReceive()) OnChangeCanReceiveReward.Raise();
    }
}

Drops EventWithMissions::ReceiveEventMissionReward(std::span<const InGameEventMissionData> missions) {
    Drops rewards;
    std::vector<int> ids, completions;
    for (const InGameEventMissionData& mission : missions) {
        if (!mission.CanReceive()) continue;
        const CEventMissionData& row = *mission.eventMissionData;
        CUserMissionDetailData& entry = *mission.userMissionDetailData;
        // Several completions are paid at once: a progress of 25 with a goal of 10 gives 2 times
        // the reward.
        const int times = ToInt(entry.ProgressValue / row.Progress_Value);
        for (size_t i = 0; i < std::min(row.Reward_Ids.size(), row.Reward_Values.size()); ++i)
            AddTo(rewards, Items().GetItemData(row.Reward_Ids[i]), row.Reward_Values[i] * times);
        entry.CompleteCount += times;
        entry.IsReceivedReward = entry.CompleteCount >= row.Complete_Value;
        // The rest carries over, so 25 becomes 5 after two completions of 10. After the last
        // completion the progress stays as it was, and the received mark keeps it from being
        // claimed again.
        if (!entry.IsReceivedReward) entry.ProgressValue -= row.Progress_Value * times;
        ids.push_back(row.Quest_Id);
        completions.push_back(times);
        Records().AddSaveUserData(*UserEventMissionData(), UserEventMissionData()->GetParam(row.Quest_Id));
    }
    // With nothing claimed, no log is begun and no listener is called.
    if (ids.empty()) return {};
    const auto log = CBackendLogManager::Instance();
    log->CreateAndReset_EventMissionLog();
    log->AddLog_EventMission_BeforeGoods();
    Items().AddItems(rewards);
    log->AddLog_EventMission_QuestId(ids, completions);
    log->AddLog_EventMission_GainItems(rewards, {});
    log->AddLog_EventMission_AfterGoods();
    log->InsertLog_EventMission();
    OnChangeCanReceiveReward.Raise();
    return rewards;
}

}  // namespace lamp
