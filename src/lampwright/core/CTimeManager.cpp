/*
 * Timers sit in four lists: countdowns and dated goals, each on the game clock and on the real
 * clock. Adding one puts it in its list and starts that list's routine if none is running; the
 * routine waits, lets Pass step the timers and ends when the list is empty. Countdowns lose a
 * fixed amount per step, while goals compare their date with the server's time, which is the
 * device's UTC time plus diffTimestamp. RefreshTimestamp sets that difference, so a correction
 * also moves the goals.
 */
#include "lampwright/core/CTimeManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace lamp {

// Serves countdowns both as the wait and as the amount taken off per step; if the two differed,
// they would run too fast or too slow.
constexpr float waitForSecondCallbackPerTime = 0.1f;

template <class Entry>
void CTimeManager::TimerList<Entry>::Put(std::shared_ptr<Entry> added) {
    for (auto& entry : entries)
        if (entry->key == added->key) {
            // Replacing in place keeps the order and leaves next valid. Unnamed timers share the
            // empty key, so within a list a new one replaces the last.
            entry = std::move(added);
            return;
        }
    entries.push_back(std::move(added));
}

template <class Entry>
bool CTimeManager::TimerList<Entry>::Erase(const std::shared_ptr<Entry>& gone) {
    // The pointer is compared, not the key: a timer that was replaced under its name is not found,
    // and its successor stays.
    const auto found = std::find(entries.begin(), entries.end(), gone);
    if (!gone || found == entries.end()) return false;
    // If next is 3 and index 1 goes, the entry from 3 slides to 2, and next follows it.
    if (static_cast<size_t>(found - entries.begin()) < next) --next;
    entries.erase(found);
    return true;
}

template <class Entry>
void CTimeManager::Remove(TimerList<Entry>& list, const std::shared_ptr<Entry>& gone) {
    if (!list.Erase(gone) || !list.entries.empty()) return;
    Stop(list.routine);
    list.routine = {};
}
// The header calls these from other files.
template void CTimeManager::Remove(TimerList<TimeData>&, const TimeDataPtr&);
template void CTimeManager::Remove(TimerList<GoalTimeData>&, const GoalTimeDataPtr&);

// A callback that fails ends alone: the list's other timers, saves among them, go on.
static void Guarded(const CTimeManager& owner, const std::string& key, const std::function<void()>& call) {
    try {
        call();
    } catch (const std::exception& error) {
        LogCallbackError(&owner, ("timer \"" + key + "\": " + error.what()).c_str());
    }
}

template <class Entry, class Step>
void CTimeManager::Pass(TimerList<Entry>& list, TIMER_TYPE removedKind, Step step) {
    const auto begun = list.entries;
    for (list.next = 0; list.next < list.entries.size();) {
        // This copy keeps the timer alive if its own callback removes it, and next is already past
        // it, as Erase expects.
        const std::shared_ptr<Entry> entry = list.entries[list.next++];
        // Time begins for a new one when this pass is over.
        if (std::find(begun.begin(), begun.end(), entry) == begun.end()) continue;
        const bool isOver = step(*entry);
        if (entry->callback) Guarded(*this, entry->key, [&] { entry->callback(entry->lastTime); });
        if (!isOver) continue;
        if (entry->endCallback) Guarded(*this, entry->key, entry->endCallback);
        // An endCallback that added a timer under the same name has already replaced this one, and
        // Erase then finds nothing. A countdown that stays gets its full period back; a goal needs
        // no reset, as its time is computed in each step.
        if (entry->type == removedKind)
            list.Erase(entry);
        else if constexpr (std::is_same_v<Entry, TimeData>)
            entry->lastTime = entry->defaultTime;
    }
    // Between passes next is 0, so that Erase does not move it.
    list.next = 0;
}

template <class Wait, class Entry, class Step>
Routine CTimeManager::Run(TimerList<Entry>& list, Wait wait, TIMER_TYPE removedKind, Step step) {
    do {
        // Waiting comes first, so a timer added to an idle list gets its first step after a full
        // wait.
        co_await wait;
        Pass(list, removedKind, step);
    } while (!list.entries.empty());
    list.routine = {};
}

void CTimeManager::StartLists() {
    const auto countDown = [](TimeData& entry) {
        entry.lastTime -= waitForSecondCallbackPerTime;
        return entry.lastTime <= 0;
    };
    const auto measure = [this](GoalTimeData& entry) {
        entry.lastTime = entry.defaultTime.SecondsSince(GetCurrentDateTime());
        return entry.lastTime <= 0;
    };
    const auto start = [this](auto& list, auto wait, TIMER_TYPE removedKind, auto step) {
        // This runs after each successful Add. A list with a running routine is left alone, since
        // a second one would step its timers twice as often.
        if (!list.entries.empty() && !list.routine.IsRunning())
            list.routine = Start(Run(list, wait, removedKind, step));
    };
    start(countdowns, Seconds(waitForSecondCallbackPerTime), TIMER_TYPE::REMOVE, countDown);
    start(goals, Seconds(1), TIMER_TYPE::REMOVE, measure);
    start(realCountdowns, RealSeconds(waitForSecondCallbackPerTime), TIMER_TYPE::REMOVE_REAL_TIME, countDown);
    start(realGoals, RealSeconds(waitForSecondCallbackPerTime), TIMER_TYPE::REMOVE_REAL_TIME, measure);
}

bool CTimeManager::Add(TimerList<TimeData>& plain, TimerList<GoalTimeData>& goal, TIMER_TYPE type, float time,
                       std::function<void(float)> callback, std::string key, std::function<void()> endAction,
                       const std::string& datetime, std::function<void(double)> callback2, bool isGoal) {
    if (!isGoal) {
        plain.Put(std::make_shared<TimeData>(
            TimeData{type, std::move(key), time, time, std::move(callback), std::move(endAction)}));
    } else {
        const auto moment = ParseDate(datetime);
        // A date that cannot be read adds nothing, and an older timer of the same name goes on.
        if (!moment) {
            log.Error("no timer \"" + key + "\" for the date " + datetime);
            return false;
        }
        goal.Put(std::make_shared<GoalTimeData>(
            GoalTimeData{type, std::move(key), *moment, 0, std::move(callback2), std::move(endAction)}));
    }
    StartLists();
    return true;
}

void CTimeManager::addTimeEventListener(TIMER_TYPE type, float time, std::function<void(float)> callback,
                                        std::string keyName, std::function<void()> endAction,
                                        const std::string& dateTime, std::function<void(double)> onUpdate,
                                        bool isGoalType) {
    Add(countdowns, goals, type, time, std::move(callback), std::move(keyName), std::move(endAction),
        dateTime, std::move(onUpdate), isGoalType);
}

void CTimeManager::addRealTimeEventListener(TIMER_TYPE type, float time, std::function<void(float)> callback,
                                            std::string keyName, std::function<void()> endAction,
                                            const std::string& dateTime, std::function<void(double)> onUpdate,
                                            bool isGoalType) {
    Add(realCountdowns, realGoals, type, time, std::move(callback), std::move(keyName), std::move(endAction),
        dateTime, std::move(onUpdate), isGoalType);
}

void CTimeManager::Release() {
    // The routines hold references to the lists, so they are stopped before these are emptied.
    StopAllRoutines();
    const auto clear = [](auto& list) { list = {}; };
    clear(countdowns);
    clear(realCountdowns);
    clear(goals);
    clear(realGoals);
}

int64_t CTimeManager::GetCurrentTimeStamp() {
    currentAppTimestamp = clock.UtcNow().UnixSeconds();
    currentTimestamp = currentAppTimestamp + diffTimestamp;
    return currentTimestamp;
}

DateTime CTimeManager::GetCurrentDateTime() {
    return currentDateTime = TimeStampToDateTime(GetCurrentTimeStamp());
}

bool CTimeManager::SetTimestamp(const std::string& time) {
    const auto parsed = ParseDate(time);
    if (!parsed) {
        log.Warning("the server's time cannot be read: " + time);
        return false;
    }
    RefreshTimestamp(*parsed);
    return true;
}

// What the server tells is some seconds old when it arrives. Who followed it back over midnight would begin
// the same day twice.
void CTimeManager::RefreshTimestamp(const DateTime& dt) {
    constexpr int64_t longestWay = 10;
    const int64_t known = GetCurrentTimeStamp(), told = DateTimeToTimeStamp(dt);
    // GetCurrentTimeStamp has just refreshed currentAppTimestamp, which the difference below
    // needs. With known at 1000, a told time from 990 to 999 is ignored, 1005 moves the clock on
    // and 980 sets it back.
    if (told < known && known <= told + longestWay) return;
    diffTimestamp = told - currentAppTimestamp;
}

constexpr int64_t secondsADay = 86400;

int64_t CTimeManager::GetNextDailyResetTimeStamp(const DateTime& date) const {
    // Midnight belongs to the day it begins, so its reset is a full day later. A UTC date at 90000
    // gives 86400 + 86400 = 172800.
    return date.StartOfDay().UnixSeconds() + secondsADay;
}

int64_t CTimeManager::GetNextWeeklyResetTimeStamp(const DateTime& date) const {
    // The days until the next Monday, with Sunday as 0: Sunday gives 1, Saturday 2 and Monday
    // itself 7.
    const int sundayIsOne = date.DayOfWeek() == 0 ? 1 : 8 - date.DayOfWeek();
    return date.StartOfDay().UnixSeconds() + sundayIsOne * secondsADay;
}

DateTime CTimeManager::GetNextWeeklyResetDateTime(const DateTime& date) const {
    return TimeStampToDateTime(GetNextWeeklyResetTimeStamp(date));
}

void CTimeManager::Test() {
    log.Message(ToText(GetNextDailyResetTimeStamp(TimeStampToDateTime(1687424493))));
}

void CTimeManager::Test2() {
    onStopRealTimeEventListener("Test2");
    log.Message(ToText(GetCurrentTimeStamp()));
    addRealTimeEventListener(TIMER_TYPE::REMOVE_REAL_TIME, 1, {}, "Test2", [this] { Test2(); });
}

}  // namespace lamp
