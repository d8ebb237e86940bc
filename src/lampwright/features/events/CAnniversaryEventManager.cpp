/*
 * Runs an event whose days begin when the player is there to see them. Setup loads the event,
 * CheckAndRefreshAnniversary compares the day saved in SpringResetTime with today, and BeginDay
 * moves attendance, pass and missions on and saves them. Watch looks at the clock each second and
 * calls Setup again once nextCheck is reached. The board, the days, the pass and the costume share
 * a pattern: a CanReceive test that asks IsOn first, then a call that grants through the item
 * manager and raises OnChangeCanReceiveReward.
 */
#include "lampwright/features/events/CAnniversaryEventManager.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPassData.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopOffers.h"

namespace lamp {

DESCRIBE(CAnniversaryEventManager, Component)

constexpr int anniversary = static_cast<int>(EventType::Anniversary);
// Serves both as the number of the pass in chart and record and as the id of the shop item that
// opens its premium track.
constexpr int passId = static_cast<int>(PassType::Spring);
constexpr int freeCostumeId = 7045;

// Looked up at each use, since BeginPassDay may create the entry. Null as long as the player has
// none.
static CUserPassData::Entry Pass() {
    return FindEntry(UserPassData()->PassDataList, passId);
}

void CAnniversaryEventManager::Setup() {
    SetupEvent(EventType::Anniversary);
    CheckAndRefreshAnniversary();
    OnChangeEvent.Raise();
    Items().OnAddItem.Add(this, &CAnniversaryEventManager::HandleAddItem);
    // Watch calls Setup itself, so a running one is kept; otherwise each refresh would start
    // another.
    if (curEventData && !watch.IsRunning()) watch = Start(Watch());
}

void CAnniversaryEventManager::HandleAddItem(const CItemDataBase* item, double) {
    // Tickets and the premium pass can open a reward here, so other items are passed over.
    if (item->Data_Id == DataId::Spring || item == PremiumPass()) OnChangeCanReceiveReward.Raise();
}

void CAnniversaryEventManager::Release() {
    StopAllRoutines();
    curEventData = nullptr;
    inGameEventMissionDataList.clear();
}

// Waits in real time but decides by the server's clock. It ends by itself once there is no event.
Routine CAnniversaryEventManager::Watch() {
    while (curEventData) {
        co_await RealSeconds(1);
        if (ServerClock().GetCurrentTimeStamp() >= nextCheck) Setup();
    }
}

void CAnniversaryEventManager::CheckAndRefreshAnniversary() {
    if (!curEventData) return;
    const DateTime now = ServerClock().GetCurrentDateTime().ToUtc();
    const DateTime &start = curEventData->StartTime, &end = curEventData->EndTime;
    // Before the start, the next look is due at the start itself.
    nextCheck = start.UnixSeconds();
    if (!HasBegun(*curEventData)) return;
    // Afterwards it is due ten seconds after the daily reset or one second after the end,
    // whichever comes first, so that the day or the event has changed by then.
    nextCheck = std::min(ServerClock().GetNextDailyResetTimeStamp(now) + 10, end.UnixSeconds() + 1);
    const DateTime lastDay = DateTime::FromUnixSeconds(UserEventData()->SpringResetTime);
    // Whole days are compared, so a second login on the same day begins nothing. A last day before
    // the start belongs to an earlier run, or is the epoch when the saved time is 0, and makes
    // this a new run.
    if (lastDay.StartOfDay() != now.StartOfDay()) BeginDay(lastDay < start);
    OnChangeCanReceiveReward.Raise();
}

void CAnniversaryEventManager::BeginDay(bool isNewRun) {
    BeginAttendanceDay(isNewRun);
    BeginPassDay(isNewRun);
    RestartMissions();
    Offers().ResetPurchasedLimitShopItems(ServerClock().GetCurrentDateTime());
    // The stamp keeps the day from being begun twice. It is saved together with what the steps
    // above have queued.
    UserEventData()->SpringResetTime = ServerClock().GetCurrentTimeStamp();
    Records().AddSaveUserData(*UserEventData(), UserEventData()->GetAnniversaryResetTimeParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

std::string CAnniversaryEventManager::Name() const {
    return Localized("Event_Name_111");
}

bool CAnniversaryEventManager::CanReceiveReward() const {
    return CanReceiveEventReward() || CanReceiveAttendanceReward() || CanReceiveEventMission() ||
           CanReceivePassReward(Track::Free) || CanReceivePassReward(Track::Premium) ||
           CanReceiveFreeCostume();
}

// --- The board

bool CAnniversaryEventManager::IsDrawn(const CAnniversaryEventData& prize) {
    return std::ranges::count(UserEventData()->SpringReceivedRewards, prize.Index) > 0;
}

bool CAnniversaryEventManager::IsAllDrawn() {
    // An empty chart counts as all drawn.
    return std::ranges::all_of(AnniversaryEventDataList(),
                               [](const CAnniversaryEventData* prize) { return IsDrawn(*prize); });
}

bool CAnniversaryEventManager::CanReceiveEventReward() const {
    return IsOn(curEventData) && Items().GetItemCount(Items().GetItemData(DataId::Spring)) >= 1;
}

// The chance of what was drawn is spread evenly over the rest.
Rewards CAnniversaryEventManager::SummonEventReward() {
    std::vector<const CAnniversaryEventData*> prizes;
    std::vector<float> chances;
    float spare = 100;
    for (const CAnniversaryEventData* prize : AnniversaryEventDataList()) {
        if (IsDrawn(*prize)) continue;
        prizes.push_back(prize);
        chances.push_back(prize->Rate * 100);
        spare -= chances.back();
    }
    if (!CanReceiveEventReward() || prizes.empty()) return {};
    // Of prizes with 50, 30 and 20 percent, say the first is drawn already. Spare is then 100 - 30
    // - 20 = 50, each of the two left gets 25 more, and their chances are 55 and 45, again 100
    // together.
    for (float& chance : chances) chance += spare / static_cast<float>(prizes.size());
    const int drawn = CGameUtils::GetRandomIdx(chances);
    const CItemDataBase* item = drawn < 0 ? nullptr : Items().GetItemData(prizes[drawn]->Reward_Id);
    // Nothing has been changed up to here, so a draw that finds no prize costs no ticket and marks
    // nothing.
    if (!item) return {};
    UserEventData()->SpringReceivedRewards.push_back(prizes[drawn]->Index);
    Records().AddSaveUserData(*UserEventData(), UserEventData()->GetAnniversaryRewardParam());
    const auto log = CBackendLogManager::Instance();
    log->AddLog_AnniversaryEvent_BeforeGoods();
    log->AddLog_AnniversaryEvent_RewardIndex(prizes[drawn]->Index);
    Rewards granted;
    Items().AddItem(DataId::Spring, -1);
    Items().AddItem(item, prizes[drawn]->Reward_Value, &granted);
    OnChangeCanReceiveReward.Raise();
    return granted;
}

bool CAnniversaryEventManager::ResetEventRewards() {
    // While prizes are left the list of drawn ones stays as it is, and the caller gets false.
    if (!IsAllDrawn()) return false;
    CBackendLogManager::Instance()->AddLog_AnniversaryEvent_RewardReset(UserEventData()->ResetSpringReward());
    Records().AddSaveUserData(*UserEventData(), UserEventData()->GetAnniversaryRewardParam());
    return true;
}

// --- The days

std::vector<const CEventAttendanceData*> CAnniversaryEventManager::AttendanceDays() {
    // Keeps the order of the chart, on which BeginAttendanceDay relies when it takes the last row
    // for the last day.
    std::vector<const CEventAttendanceData*> days;
    for (const CEventAttendanceData* row : EventAttendanceDataList())
        if (row->Target_Event_Id == anniversary) days.push_back(row);
    return days;
}

void CAnniversaryEventManager::BeginAttendanceDay(bool isNewRun) {
    const auto days = AttendanceDays();
    if (days.empty()) return;
    // A record that holds another event's id is begun anew too. Both counters go to 0, so that the
    // step below makes this day 1 with nothing received.
    if (isNewRun || UserAttendanceData()->SpringId != anniversary) {
        UserAttendanceData()->SpringId = anniversary;
        UserAttendanceData()->SpringIdx = UserAttendanceData()->ReceivedSpringIdx = 0;
    }
    // Counts the days on which the player came, not those of the calendar, and stops at the last
    // gift. After days 1 and 2 and a week away, the next is day 3.
    UserAttendanceData()->SpringIdx =
        std::min(UserAttendanceData()->SpringIdx + 1, days.back()->Attendance_Index);
    Records().AddSaveUserData(*UserAttendanceData(),
                              UserAttendanceData()->GetAnniversaryEventAttendanceParam());
}

bool CAnniversaryEventManager::IsReceived(const CEventAttendanceData& day) {
    return day.Attendance_Index <= UserAttendanceData()->ReceivedSpringIdx;
}

bool CAnniversaryEventManager::IsDue(const CEventAttendanceData& day) {
    // Two marks enclose what is due: with SpringIdx 3 and ReceivedSpringIdx 1, these are days 2
    // and 3.
    return day.Attendance_Index <= UserAttendanceData()->SpringIdx && !IsReceived(day);
}

bool CAnniversaryEventManager::CanReceiveAttendanceReward() const {
    return IsOn(curEventData) &&
           std::ranges::any_of(AttendanceDays(), [](const auto* day) { return IsDue(*day); });
}

Rewards CAnniversaryEventManager::ReceiveAttendanceReward() {
    Rewards due, granted;
    if (!CanReceiveAttendanceReward()) return granted;
    // Collects before the mark moves, since IsDue reads the mark. Of each day only the first
    // reward is given.
    for (const CEventAttendanceData* day : AttendanceDays())
        if (IsDue(*day) && !day->Reward_Ids.empty() && !day->Reward_Values.empty())
            AddTo(due, {Items().GetItemData(day->Reward_Ids[0]), day->Reward_Values[0]});
    // One move of the mark covers all the days collected above. It comes before the grant, so that
    // a listener woken by the new items finds these days received.
    UserAttendanceData()->ReceivedSpringIdx = UserAttendanceData()->SpringIdx;
    Records().AddSaveUserData(*UserAttendanceData(),
                              UserAttendanceData()->GetAnniversaryEventAttendanceParam());
    const auto log = CBackendLogManager::Instance();
    log->CreateAndReset_AttendanceLog();
    log->AddLog_Attendance_BeforeGoods();
    Items().AddItems(due, &granted);
    log->AddLog_Attendance_GainItems(anniversary, UserAttendanceData()->SpringIdx, granted);
    log->AddLog_Attendance_AfterGoods();
    log->InsertLog_Attendance();
    OnChangeCanReceiveReward.Raise();
    return granted;
}

// --- The pass

std::vector<const CPassData*> CAnniversaryEventManager::PassSteps() {
    std::vector<const CPassData*> steps;
    for (const CPassData* row : PassDataList())
        if (row->Pass_Type == passId) steps.push_back(row);
    return steps;
}

const CShopItemData* CAnniversaryEventManager::PremiumPass() {
    // Null when the item found is not a shop item, or when there is none.
    return dynamic_cast<const CShopItemData*>(Items().GetItemData(passId));
}

bool CAnniversaryEventManager::HasPremiumPass() {
    return Items().GetItemCount(PremiumPass()) > 0;
}

int CAnniversaryEventManager::PassIdx() {
    return Pass() ? static_cast<int>(Pass()->Process) : 0;
}

// What was bought for the last run does not last for this one.
void CAnniversaryEventManager::BeginPassDay(bool isNewRun) {
    const auto steps = PassSteps();
    if (steps.empty()) return;
    CUserPassData& record = *UserPassData();
    // Adds the negative of the count held, which brings it to 0.
    if (isNewRun && HasPremiumPass()) Items().AddItem(PremiumPass(), -Items().GetItemCount(PremiumPass()));
    // The next line needs an entry, so one is made here if there is none. It is then fetched anew
    // through Pass().
    if (isNewRun || !Pass()) record.CreateNewPassData(*steps[0], 0);
    // A day moves the pass by one step, up to the last row's index, so the chart must end with its
    // highest step.
    Pass()->Process = std::min(PassIdx() + 1, steps.back()->Pass_Index);
    Records().AddSaveUserData(record, record.GetParam(passId));
}

bool CAnniversaryEventManager::IsReceived(const CPassData& step, Track track) {
    const auto pass = Pass();
    // The tracks share one progress but have a mark each. A premium pass bought at step 5 makes
    // premium steps 1 to 5 due at once, even if the free ones were received long before.
    return pass &&
           step.Pass_Index <= (track == Track::Free ? pass->ReceivedFreeIdx : pass->ReceivedPremiumIdx);
}

bool CAnniversaryEventManager::IsDue(const CPassData& step, Track track) {
    return step.Pass_Index <= PassIdx() && !IsReceived(step, track);
}

bool CAnniversaryEventManager::CanReceivePassReward(Track track) const {
    return IsOn(curEventData) && (track == Track::Free || HasPremiumPass()) &&
           std::ranges::any_of(PassSteps(), [track](const auto* step) { return IsDue(*step, track); });
}

Rewards CAnniversaryEventManager::ReceivePassReward(std::initializer_list<Track> tracks) {
    Rewards due, granted;
    CUserPassData& record = *UserPassData();
    for (const Track track : tracks) {
        // A track with nothing to receive is passed over, so the caller may name both.
        if (!CanReceivePassReward(track)) continue;
        // The track's number is the place of its reward within a step. A step whose lists are too
        // short has none for this track.
        const auto place = static_cast<size_t>(track);
        for (const CPassData* step : PassSteps())
            if (IsDue(*step, track) && place < std::min(step->Reward_Ids.size(), step->Reward_Value.size()))
                AddTo(due, {Items().GetItemData(step->Reward_Ids[place]), step->Reward_Value[place]});
        (track == Track::Free ? Pass()->ReceivedFreeIdx : Pass()->ReceivedPremiumIdx) = PassIdx();
    }
    if (due.empty()) return granted;
    Records().AddSaveUserData(record, record.GetParam(passId));
    Items().AddItems(due, &granted);
    OnChangeCanReceiveReward.Raise();
    return granted;
}

bool CAnniversaryEventManager::OpenNextPassIdx() {
    if (!IsOn(curEventData) || !Pass()) return false;
    // Moves the pass on as a new day would but leaves the day's stamp alone, so the next day still
    // adds its own step, up to the last. Nothing is charged here.
    ++Pass()->Process;
    Records().AddSaveUserData(*UserPassData(), UserPassData()->GetParam(passId));
    OnChangeCanReceiveReward.Raise();
    return true;
}

// --- The costume

const CCostumeItemData* CAnniversaryEventManager::FreeCostume() {
    return dynamic_cast<const CCostumeItemData*>(Items().GetItemData(freeCostumeId));
}

bool CAnniversaryEventManager::CanReceiveFreeCostume() const {
    // An entry among the player's items is the sign that the costume was received; there is no
    // flag of its own for it.
    return IsOn(curEventData) && FreeCostume() && !Items().GetUserItemDetailData(FreeCostume());
}

Rewards CAnniversaryEventManager::ReceiveFreeCostumeReward() {
    Rewards granted;
    if (!CanReceiveFreeCostume()) return granted;
    Items().AddItem(FreeCostume(), 1, &granted);
    OnChangeCanReceiveReward.Raise();
    return granted;
}

}  // namespace lamp
