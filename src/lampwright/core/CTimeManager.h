#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "engine/base/DateTime.h"

namespace lamp {

// What a timer does when it runs out. The lists on the game clock remove REMOVE timers, those on the real
// clock REMOVE_R ones; every other kind starts again.
enum class TIMEER_TYPE { REMOVE = 0, CONTINUITY = 1, REMOVE_R = 2 };

template <class Left, class Goal>
struct TimerEntry {
    TIMEER_TYPE type;
    std::string key;
    Goal defaultTime{};  // the period, or the moment that is waited for
    Left lastTime{};     // seconds left
    std::function<void(Left)> callback;
    std::function<void()> endCallBack;
};
using TimeData = TimerEntry<float, float>;
using GoalTimeData = TimerEntry<double, DateTime>;

// The server's clock, and timers that are known by their names: adding one under a name replaces the old one.
// Their callbacks may add and remove timers of any list.
class CTimeManager : public Component {
 public:
    using TimeDataPtr = std::shared_ptr<TimeData>;
    using GoalTimeDataPtr = std::shared_ptr<GoalTimeData>;

    void addTimeEventListener(TIMEER_TYPE type, float time, std::function<void(float)> _callback = {},
                              std::string _key = "", std::function<void()> _endAction = {},
                              const std::string& _datetime = "", std::function<void(double)> _callback2 = {},
                              bool isgoaltype = false);
    void addRealTimeEventListener(TIMEER_TYPE type, float time, std::function<void(float)> _callback = {},
                                  std::string _key = "", std::function<void()> _endAction = {},
                                  const std::string& _datetime = "",
                                  std::function<void(double)> _callback2 = {}, bool isgoaltype = false);
    TimeDataPtr GetTimeData(const std::string& key) const { return countdowns.Find(key); }
    TimeDataPtr GetRealTimeData(const std::string& key) const { return realCountdowns.Find(key); }
    GoalTimeDataPtr GetGoalTimeData(const std::string& key) const { return goals.Find(key); }
    GoalTimeDataPtr GetGoalRealTimeData(const std::string& key) const { return realGoals.Find(key); }
    void removeTimeEventListener(const TimeDataPtr& _data) { Remove(countdowns, _data); }
    void removeRealTimeEventListener(const TimeDataPtr& _data) { Remove(realCountdowns, _data); }
    void removeGoladTimeEventListener(const GoalTimeDataPtr& _data) { Remove(goals, _data); }
    void removeGoladRealTimeEventListener(const GoalTimeDataPtr& _data) { Remove(realGoals, _data); }
    void onStopTimeEventListener(const std::string& _key) { Remove(countdowns, countdowns.Find(_key)); }
    void onStopRealTimeEventListener(const std::string& _key) {
        Remove(realCountdowns, realCountdowns.Find(_key));
    }
    void Release();

    int64_t GetCurrentTimeStamp();
    DateTime GetCurrentDateTime();
    // The server's time as text. One that cannot be read leaves the clock as it was and gives false.
    bool SetTimestamp(const std::string& time);
    void RefreshTimestamp(const DateTime& dt);
    DateTime TimeStampToDateTime(int64_t value) const { return DateTime::FromUnixSeconds(value); }
    int64_t DateTimeToTimeStamp(const DateTime& value) const { return value.ToUtc().UnixSeconds(); }
    int64_t GetNextDailyResetTimeStamp(const DateTime& _dt) const;
    DateTime GetNextWeeklyResetDateTime(const DateTime& _dt) const;
    int64_t GetNextWeeklyResetTimeStamp(const DateTime& _dt) const;
    std::optional<DateTime> ParseToDateTimeUTC(const std::string& strTime) const {
        return ParseDate(strTime);
    }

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
    void Pass(TimerList<Entry>& list, TIMEER_TYPE removedKind, Step step);
    template <class Wait, class Entry, class Step>
    Routine Run(TimerList<Entry>& list, Wait wait, TIMEER_TYPE removedKind, Step step);
    bool Add(TimerList<TimeData>& plain, TimerList<GoalTimeData>& goal, TIMEER_TYPE type, float time,
             std::function<void(float)> callback, std::string key, std::function<void()> endAction,
             const std::string& datetime, std::function<void(double)> callback2, bool isGoal);
    void StartLists();

    TimerList<TimeData> countdowns, realCountdowns;
    TimerList<GoalTimeData> goals, realGoals;
};

CTimeManager& ServerClock();

}  // namespace lamp
