#pragma once
#include "lampwright/core/Singleton.h"
#include "lampwright/features/events/EventWithMissions.h"

namespace lamp {

struct CAnniversaryEventData;
struct CCostumeItemData;
struct CEventAttendanceData;
struct CPassData;
struct CShopItemData;

// The anniversary: prizes drawn for tickets, gifts for each day that the player comes, missions, a pass with
// two tracks, and a costume. Each of its runs begins the days and the pass anew. What is received has been
// granted and queued for saving.
class CAnniversaryEventManager : public Singleton<CAnniversaryEventManager, EventWithMissions> {
 public:
    void Setup();
    void Release();
    void CheckAndRefreshAnniversary();  // begins the day that is due
    std::string Name() const override;
    bool CanReceiveReward() const override;

    // The board. What was drawn does not come again until all has been.
    static bool IsDrawn(const CAnniversaryEventData& prize);
    static bool IsAllDrawn();
    bool CanReceiveEventReward() const;  // there is a ticket
    Rewards SummonEventReward();
    bool ResetEventRewards();

    static std::vector<const CEventAttendanceData*> AttendanceDays();
    static bool IsReceived(const CEventAttendanceData& day);
    static bool IsDue(const CEventAttendanceData& day);
    bool CanReceiveAttendanceReward() const;
    Rewards ReceiveAttendanceReward();

    static std::vector<const CPassData*> PassSteps();
    static const CShopItemData* PremiumPass();  // what is bought; none: it is not sold
    static bool HasPremiumPass();
    static int PassIdx();  // the step that is reached
    static bool IsReceived(const CPassData& step, Track track);
    static bool IsDue(const CPassData& step, Track track);
    bool CanReceivePassReward(Track track) const;
    Rewards ReceivePassReward(std::initializer_list<Track> tracks);
    bool OpenNextPassIdx();  // tomorrow's step today

    static const CCostumeItemData* FreeCostume();
    bool CanReceiveFreeCostume() const;
    Rewards ReceiveFreeCostumeReward();

 private:
    void HandleAddItem(const CItemDataBase* item, double count);
    void BeginDay(bool isNewRun);
    void BeginAttendanceDay(bool isNewRun);
    void BeginPassDay(bool isNewRun);
    Routine Watch();

    int64_t nextCheck = 0;
    RoutineHandle watch;
};

}  // namespace lamp
