/*
 * Measures the player's stage, grade or combat power against the steps in the chart and pays those
 * that are reached. Progress in claiming is a single number per event, the last step taken, from
 * which GoalsOf derives the state of each step afresh. The other queries and the claim build on
 * that list, so nothing is cached here. Changes of grade and rank are passed on to listeners as
 * one event.
 */
#include "lampwright/features/events/InGameEventManager.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ranking/CBackendRankingManager.h"

namespace lamp {

DESCRIBE(InGameEventManager, Component)

void InGameEventManager::Setup() {
    UserProfileData()->OnChangeCharGradeId.Add(this, &InGameEventManager::HandleReach);
    CBackendRankingManager::Instance()->OnUpdateCombatPowerRank.Add(this, &InGameEventManager::HandleReach);
    OnChangeReceiveReward.Raise();
}

double InGameEventManager::Reached(EventType event) {
    switch (event) {
        case EventType::Stage:
            return UserStageData()->MaxStage;
        case EventType::CharGrade:
            return UserProfileData()->GetCharMaxGradeLevel();
        case EventType::DPS:
            return UserRankingData()->CombatPower;
        default:
            return 0;
    }
}

// A step counts as received when its number is not above the saved one: with 3 saved, steps 1 to 3
// are received and step 4 is open.
InGameEventManager::Goals InGameEventManager::GoalsOf(EventType event) {
    Goals goals;
    const double reached = Reached(event);
    const int received = UserEventData()->GetEventReceivedIdx(FindEvent(event));
    const auto add = [&](const CEventGoalData& goal, int number) {
        if (goal.Target_Event_Id == static_cast<int>(event))
            goals.push_back({&goal, number, reached >= goal.Goal, received >= number});
    };
    for (const CEventStageData* row : EventStageDataList())
        add(*row, event == EventType::Stage ? row->EventStage_Id : row->Index);
    for (const CEventDPSData* row : EventDpsDataList()) add(*row, row->Index);
    return goals;
}

bool InGameEventManager::CanReceiveEventReward() const {
    return CanReceiveEventReward(EventType::Stage) || CanReceiveEventReward(EventType::CharGrade) ||
           CanReceiveEventReward(EventType::DPS);
}

bool InGameEventManager::CanReceiveEventReward(EventType event) const {
    const CEventData* run = FindEvent(event);
    // The null test has to come first, as an event without an open run has nothing to compare.
    return run && !IsOver(*run) && std::ranges::any_of(GoalsOf(event), &InGameEventGoalData::CanReceive);
}

Rewards InGameEventManager::ReceiveAllReward(EventType event) {
    std::vector<CDropItemData> due;
    int last = 0;
    for (const InGameEventGoalData& step : GoalsOf(event)) {
        if (!step.CanReceive()) continue;
        const CEventGoalData& goal = *step.goal;
        // Ids and values are paired up to the shorter list, and values below 1 are skipped.
        for (size_t i = 0; i < std::min(goal.Reward_Ids.size(), goal.Reward_Values.size()); ++i)
            if (goal.Reward_Values[i] >= 1)
                AddTo(due, Items().GetItemData(goal.Reward_Ids[i]), goal.Reward_Values[i]);
        // Ends up as the number of the last step claimed. Saving it marks all lower numbers as
        // received too, so the rows need to stand in ascending order.
        last = step.number;
    }
    Rewards granted;
    // Here 0 stands for no step, so the numbers of real steps start at 1. Nothing has been changed
    // up to this point.
    if (!IsOn(FindEvent(event)) || last == 0) return granted;
    // Set before the listeners are called at the end, so that they find the steps already taken
    // when they ask again.
    UserEventData()->SetEventReceivedIdx(FindEvent(event), last);
    const auto log = CBackendLogManager::Instance();
    log->CreateAndReset_EventLog();
    log->AddLog_Event_BeforeGoods();
    Items().AddItems(due, &granted);
    log->AddLog_Event_GainItems(static_cast<int>(event), last, granted);
    log->AddLog_Event_AfterGoods();
    log->InsertLog_Event();
    OnChangeReceiveReward.Raise();
    return granted;
}

}  // namespace lamp
