/*
 * Compares the day each board has reached with the last day taken, and gathers the rewards in
 * between. The two flags are a cached answer to that question, so they are computed anew after
 * each change of the record and before listeners are told.
 */
#include "lampwright/features/events/InGameAttendanceManager.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(InGameAttendanceManager, Component)

void InGameAttendanceManager::Init() {
    if (std::exchange(isInitialized, true)) return;
    OnInitialized.Raise();
    // Drops the listeners after the single call. Whoever comes later has to look at isInitialized
    // instead.
    OnInitialized = {};
}

void InGameAttendanceManager::Setup() {
    Init();
    CheckCanReceiveReward(AttendanceType::Daily);
    CheckCanReceiveReward(AttendanceType::Newbie);
    OnChangeAttendance.Raise();
}

bool InGameAttendanceManager::RefreshAttendanceIdx() {
    // The record has to move first, since Setup computes the flags from its indices.
    const bool moved = UserAttendanceData()->RefreshAttendanceIdx();
    Setup();
    return moved;
}

std::vector<const CAttendanceData*> InGameAttendanceManager::DaysOf(AttendanceType board) {
    std::vector<const CAttendanceData*> days;
    std::ranges::copy_if(AttendanceDataList(), std::back_inserter(days),
                         [=](const CAttendanceData* day) { return day->Attendance_Type == board; });
    return days;
}

// With day 2 taken and day 5 reached, days 3, 4 and 5 are due.
bool InGameAttendanceManager::IsDue(const CAttendanceData& day) {
    return UserAttendanceData()->GetReceivedAttendanceIdx(day) < day.Attendance_Index &&
           day.Attendance_Index <= UserAttendanceData()->GetCurAttendanceIdx(day);
}

void InGameAttendanceManager::CheckCanReceiveReward(AttendanceType board) {
    const bool isDue = std::ranges::any_of(DaysOf(board), [](const auto* day) { return IsDue(*day); });
    if (board == AttendanceType::Daily) canReceiveDailyReward = isDue;
    if (board == AttendanceType::Newbie) canReceiveNewbieReward = isDue;
}

bool InGameAttendanceManager::ReceiveAttendanceReward(AttendanceType board, Rewards& rewards) {
    const auto days = DaysOf(board);
    const int today = UserAttendanceData()->GetCurAttendanceIdx(board);
    // On this early return the caller's rewards stay untouched; otherwise they are cleared first.
    if (days.empty() || today == UserAttendanceData()->GetReceivedAttendanceIdx(board)) return false;
    rewards.clear();
    for (const CAttendanceData* day : days) {
        if (!IsDue(*day)) continue;
        // An id that is no item is looked up as a skill.
        if (const CItemDataBase* item = Items().GetItemData(day->Reward_Ids))
            AddTo(rewards, {item, day->Reward_Values});
        else
            AddTo(rewards, {Charts().GetSkillData(day->Reward_Ids, 0), day->Reward_Values});
    }
    // Must follow the loop: IsDue reads this index, and setting it earlier would leave no day due.
    // The flag below needs the new value.
    UserAttendanceData()->SetReceivedAttendanceIdx(board, today);
    Records().AddSaveUserData(*UserAttendanceData(), UserAttendanceData()->GetParam());
    CheckCanReceiveReward(board);
    OnChangeAttendance.Raise();
    return true;
}

}  // namespace lamp
