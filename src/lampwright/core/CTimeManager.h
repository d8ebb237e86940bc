#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "engine/base/DateTime.h"

namespace lamp {

// What a timer does when it runs out. The lists on the game clock remove REMOVE timers, those on the real
// clock REMOVE_REAL_TIME ones; every other kind starts again.
enum class TIMER_TYPE { REMOVE = 0, CONTINUITY = 1, REMOVE_REAL_TIME = 2 };

template <class Left, class Goal>
struct TimerEntry {
    TIMER_TYPE type;
    std::string key;
    Goal defaultTime{};  // the period, or the moment that is waited for
    Left lastTime{};     // seconds left
    std::function<void(Left)> callback;
    std::function<void()> endCallback;
};
using TimeData = TimerEntry<float, float>;
using GoalTimeData = TimerEntry<double, DateTime>;

// The server's clock, and timers that are known by their names: adding one under a name replaces the old one.
// Their callbacks may add and remove timers of any list.
class CTimeManager : public Component {
 public:
    using TimeDataPtr = std::shared_ptr<TimeData>;
    using GoalTimeDataPtr = std::shared_ptr<GoalTimeData>;

    void addTimeEventListener(TIMER_TYPE type, float time, std::function<void(float)> callback = {},
                              std::string keyName = "", std::function<void()> endAction = {},
                              const std::string& dateTime = "", std::function<void(double)> onUpdate = {},
                              bool isGoalType = false);
    void addRealTimeEventListener(TIMER_TYPE type, float time, std::function<void(float)> callback = {},
                                  std::string keyName = "", std::function<void()> endAction = {},
                                  const std::string& dateTime = "", std::function<void(double)> onUpdate = {},
                                  bool isGoalType = false);
    TimeDataPtr GetTimeData(const std::string& key) const { return countdowns.Find(key); }
    TimeDataPtr GetRealTimeData(const std::string& key) const { return realCountdowns.Find(key); }
    GoalTimeDataPtr GetGoalTimeData(const std::string& key) const { return goals.Find(key); }
    GoalTimeDataPtr GetGoalRealTimeData(const std::string& key) const { return realGoals.Find(key); }
    void removeTimeEventListener(const TimeDataPtr& listener) { Remove(countdowns, listener); }
    void removeRealTimeEventListener(const TimeDataPtr& listener) { Remove(realCountdowns, listener); }
    void removeGoalTimeEventListener(const GoalTimeDataPtr& listener) { Remove(goals, listener); }
    void removeGoalRealTimeEventListener(const GoalTimeDataPtr& listener) { Remove(realGoals, listener); }
    void onStopTimeEventListener(const std::string& keyName) { Remove(countdowns, countdowns.Find(keyName)); }
    void onStopRealTimeEventListener(const std::string& keyName) {
        Remove(realCountdowns, realCountdowns.Find(keyName));
    }
    void Release();

    int64_t GetCurrentTimeStamp();
    DateTime GetCurrentDateTime();
    // The server's time as text. One that cannot be read leaves the clock as it was and gives false.
    bool SetTimestamp(const std::string& time);
    void RefreshTimestamp(const DateTime& dt);
    DateTime TimeStampToDateTime(int64_t value) const { return DateTime::FromUnixSeconds(value); }
    int64_t DateTimeToTimeStamp(const DateTime& value) const { return value.ToUtc().UnixSeconds(); }
    int64_t GetNextDailyResetTimeStamp(const DateTime& date) const;
    DateTime GetNextWeeklyResetDateTime(const DateTime& date) const;
    int64_t GetNextWeeklyResetTimeStamp(const DateTime& date) const;
    std::optional<DateTime> ParseToDateTimeUTC(const std::string& time) const { return ParseDate(time); }

    void Test();
    void Test2();

    int64_t currentAppTimestamp = 0, diffTimestamp = 0, currentTimestamp = 0;
    DateTime currentDateTime;

 private:
    template <class Entry>
    struct TimerList {
        std::vector<std::shared_ptr<Entry>> entries;
        RoutineHandle routine;
        size_t next = 0;  // of the running pass; follows removals, so that none is skipped or met twice

        std::shared_ptr<Entry> Find(const std::string& key) const {
            for (const auto& entry : entries)
                if (entry->key == key) return entry;
            return nullptr;
        }
        void Put(std::shared_ptr<Entry> added);
        bool Erase(const std::shared_ptr<Entry>& gone);
    };

    template <class Entry>
    void Remove(TimerList<Entry>& list, const std::shared_ptr<Entry>& gone);
    template <class Entry, class Step>
    void Pass(TimerList<Entry>& list, TIMER_TYPE removedKind, Step step);
    template <class Wait, class Entry, class Step>
    Routine Run(TimerList<Entry>& list, Wait wait, TIMER_TYPE removedKind, Step step);
    bool Add(TimerList<TimeData>& plain, TimerList<GoalTimeData>& goal, TIMER_TYPE type, float time,
             std::function<void(float)> callback, std::string key, std::function<void()> endAction,
             const std::string& datetime, std::function<void(double)> callback2, bool isGoal);
    void StartLists();

    TimerList<TimeData> countdowns, realCountdowns;
    TimerList<GoalTimeData> goals, realGoals;
};

CTimeManager& ServerClock();

}  // namespace lamp
