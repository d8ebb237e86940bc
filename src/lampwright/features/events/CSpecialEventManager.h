#pragma once
#include "engine/base/DateTime.h"
#include "lampwright/core/Singleton.h"
#include "lampwright/features/events/EventWithMissions.h"
#include "lampwright/types/StoreTypes.h"

namespace lamp {

struct CEventAttendanceData;
struct CEventChooData;
struct CEventShopData;

// The special event, which comes back every two weeks: the even times with a bingo board, the odd ones with
// marbles. A new day begins its play time, missions and limits anew and opens the next day of its attendance
// board; a new fortnight also lays out new boards. What is received has been paid and queued for saving.
class CSpecialEventManager : public Singleton<CSpecialEventManager, EventWithMissions> {
 public:
    static constexpr int playedBoard = 8;  // what its missions call a die that was used

    int eventRepeatIdx = 0;  // how often it has come back
    Event<> OnNewDay;        // time to show it
    Event<> OnChangePlayTime;

    void Setup();
    void Release();
    void CheckAndRefreshSpecialEvent();  // begins the day or the fortnight that is due
    // For goods that end with their fortnight: right after a new one has begun it takes all that is left.
    // True: there was some. They carry over as long as nobody calls it.
    bool RefreshEventGoodsItem();
    bool HasBingo() const { return eventRepeatIdx % 2 == 0; }
    std::string Name() const override;
    DateTime RepeatStart() const;
    DateTime RepeatEnd() const;

    // Gifts for playing today. A tap on one takes all that are due.
    float PlayTime() const;  // seconds
    bool IsReceived(const CEventChooData& gift) const;
    bool CanReceivePlayTimeReward() const;
    Drops ReceiveEventPlayTimeReward();

    std::vector<const CEventAttendanceData*> AttendanceDays() const;
    const CEventShopData* AttendancePass() const;  // opens the premium track until the next fortnight
    bool HasAttendancePass() const;
    CRewardDataBase GiftOf(const CEventAttendanceData& day, Track track) const;  // may be nothing
    bool IsReceived(const CEventAttendanceData& day, Track track) const;
    bool IsDue(const CEventAttendanceData& day, Track track) const;
    bool CanReceiveAttendanceReward() const;
    Rewards ReceiveEventAttendanceReward(std::initializer_list<Track> tracks);
    bool OpenNextEventIdx();  // tomorrow's gift today

    bool CanReceiveEventShopReward(PurchaseLimitType limit) const;  // a free package
    bool CanReceiveEventShopReward() const;
    bool CanReceiveReward() const override;
    void HandleAddItem(const CItemDataBase* item, double count);

 private:
    void BeginDay(bool isNewRepeat);
    void BeginAttendanceDay(bool isNewRepeat);
    void ResetShopLimits(bool isNewRepeat);
    void LayOutBoards(bool isNewRepeat);
    void CountPlayTime();
    Routine Watch();

    int64_t nextCheck = 0;
    bool isEventReset = false;  // the last check has begun a new fortnight
    RoutineHandle watch;
};

}  // namespace lamp
