/*
 * Runs an event that repeats in fortnights, counted from midnight of its start day. Setup finds
 * the event, brings it up to date and starts a one-second loop, which counts play time and repeats
 * the check once nextCheck is reached. That check compares the saved repeat and day with the
 * clock; when either has moved on, BeginDay resets play time, attendance, missions, shop limits
 * and boards, and saves them together. Play time and attendance rewards are claimed alike: gather
 * what is due, move the received mark, then grant and log. Rows must stand in ascending order,
 * since several loops stop at or trust the last one.
 */
#include "lampwright/features/events/CSpecialEventManager.h"

#include <algorithm>
#include <cmath>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserEventBingoData.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserMarbleData.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopOffers.h"

namespace lamp {

constexpr int specialEvent = static_cast<int>(EventType::Repeat_2024);
// In seconds, so a fortnight is 1,209,600.
constexpr double day = 24 * 3600, fortnight = 14 * day;

void CSpecialEventManager::Setup() {
    SetupEvent(EventType::Repeat_2024);
    Items().OnAddItem.Add(this, &CSpecialEventManager::HandleAddItem);
    CheckAndRefreshSpecialEvent();
    OnChangeEvent.Raise();
    // The loop itself can get here, through a check that finds the event over. Without the test a
    // second loop would start and play time would count double.
    if (curEventData && !watch.IsRunning()) watch = Start(Watch());
}

void CSpecialEventManager::Release() {
    StopAllRoutines();
    curEventData = nullptr;
    inGameEventMissionDataList.clear();
    eventRepeatIdx = 0;
}

std::string CSpecialEventManager::Name() const {
    // Repeats 0, 2, 4 take the text ending in A, repeats 1, 3, 5 the one ending in B.
    return Localized(Format("Event_Name_{0}_{1}", specialEvent, HasBingo() ? "A" : "B"));
}

DateTime CSpecialEventManager::RepeatStart() const {
    // An event that starts on the 3rd at 10:00 has its repeat 1 begin on the 17th at 00:00. Needs
    // a current event, as does RepeatEnd.
    return curEventData->StartTime.StartOfDay().Plus(eventRepeatIdx * fortnight);
}
DateTime CSpecialEventManager::RepeatEnd() const {
    // The last repeat is cut short when the event ends within it.
    return std::min(RepeatStart().Plus(fortnight), curEventData->EndTime);
}

void CSpecialEventManager::CheckAndRefreshSpecialEvent() {
    if (!curEventData) return;
    const DateTime now = ServerClock().GetCurrentDateTime().ToUtc();
    // Setup looks for the event again and comes back here, so this ends only once it finds none or
    // one that is not over.
    if (IsOver(*curEventData)) return Setup();
    const DateTime &start = curEventData->StartTime, &end = curEventData->EndTime;
    // Before the start there is nothing to begin; the loop next looks when the start time comes.
    nextCheck = start.UnixSeconds();
    eventRepeatIdx = 0;
    if (!HasBegun(*curEventData)) return;
    // Whichever comes first, the daily reset or the end, with a few seconds added so that the
    // check falls after it and not just before.
    nextCheck = std::min(ServerClock().GetNextDailyResetTimeStamp(now) + 10, end.UnixSeconds() + 1);
    // The cast drops the fraction: 13.9 days give 0, 14 days give 1. Counting from midnight makes
    // the repeat change together with the day.
    eventRepeatIdx = static_cast<int>(now.SecondsSince(start.StartOfDay()) / fortnight);
    const DateTime lastDay = DateTime::FromUnixSeconds(UserEventData()->LastResetTimestamp);
    // The index alone is not enough: a record left from before this start may hold the same
    // number, such as 0.
    isEventReset = UserEventData()->EventRepeatIdx != eventRepeatIdx || lastDay < start;
    if (isEventReset || lastDay.StartOfDay() != now.StartOfDay()) {
        BeginDay(isEventReset);
        OnChangeEvent.Raise();
        OnNewDay.Raise();
    }
    // Raised even when no new day has begun, so listeners are brought up to date after each check
    // of a running event.
    OnChangeCanReceiveReward.Raise();
}

void CSpecialEventManager::BeginDay(bool isNewRepeat) {
    // Repeat and time are what the next check compares; once they are stored, a second check on
    // the same day begins nothing.
    UserEventData()->EventRepeatIdx = eventRepeatIdx;
    UserEventData()->LastResetTimestamp = ServerClock().GetCurrentTimeStamp();
    UserEventData()->PlayTime = 0;
    // A player without an entry for this event has nothing to set back.
    if (const auto entry = FindEntry(UserEventData()->EventDataList, specialEvent)) entry->ReceivedIdx = 0;
    Records().AddSaveUserData(*UserEventData(), UserEventData()->GetParam());
    BeginAttendanceDay(isNewRepeat);
    RestartMissions();
    ResetShopLimits(isNewRepeat);
    LayOutBoards(isNewRepeat);
    // The steps above only queue their records; this sends them together.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void CSpecialEventManager::BeginAttendanceDay(bool isNewRepeat) {
    const auto days = AttendanceDays();
    if (days.empty()) return;
    // The pass lasts one repeat, so the whole count held is taken away by adding its negative.
    if (isNewRepeat)
        if (const CEventShopData* pass = AttendancePass(); pass && HasAttendancePass())
            Items().AddItem(pass, -Items().GetItemCount(pass));
    // A record of another event starts over too, even in the middle of a repeat.
    if (isNewRepeat || UserAttendanceData()->EventId != specialEvent) {
        UserAttendanceData()->EventId = specialEvent;
        UserAttendanceData()->EventIdx = 0;
        UserAttendanceData()->ReceivedFreeEventIdx = UserAttendanceData()->ReceivedPremiumEventIdx = 0;
    }
    // One step for each day that is begun, not for each day that passes, so missed days are not
    // skipped over. After a reset 0 becomes 1, which opens the first day at once; the last row's
    // index is the ceiling.
    UserAttendanceData()->EventIdx =
        std::min(UserAttendanceData()->EventIdx + 1, days.back()->Attendance_Index);
    Records().AddSaveUserData(*UserAttendanceData(), UserAttendanceData()->GetEventAttendanceParam());
}

void CSpecialEventManager::ResetShopLimits(bool isNewRepeat) {
    CUserEventShopData& shop = *UserEventShopData();
    const DateTime now = ServerClock().GetCurrentDateTime();
    // Gathered with |=, which still calls RestartLimit for each offer; a test that stops at the
    // first true would leave later limits as they were.
    bool anyReset = false;
    for (const CEventShopData* offer : EventShopDataList())
        anyReset |=
            ShopOffers::RestartLimit(*offer, shop.GetUserItemDetailData(offer).get(), now, isNewRepeat);
    if (anyReset) Records().AddSaveUserData(shop, shop.GetParam());
}

bool CSpecialEventManager::RefreshEventGoodsItem() {
    // isEventReset stays set until the next check of a running event, so a later call would also
    // take goods earned since. Call it before the player can earn new ones.
    if (!curEventData || !isEventReset) return false;
    bool anyTaken = false;
    for (const int id : {DataId::EventGoods, DataId::EventMini}) {
        const double left = Items().GetItemCount(Items().GetItemData(id));
        if (left > 0) Items().AddItem(id, -left);
        anyTaken |= left > 0;
    }
    return anyTaken;
}

void CSpecialEventManager::LayOutBoards(bool isNewRepeat) {
    CUserEventBingoData& bingo = *UserEventBingoData();
    CUserMarbleData& marble = *UserMarbleData();
    // A board is also laid out in mid-repeat when the record belongs to another event or holds
    // none. It is queued for saving only if the reset reports success.
    const bool lacksBingo = bingo.EventId != specialEvent || bingo.DicBingoBoardDatas.empty();
    if ((isNewRepeat || lacksBingo) && bingo.ResetAndCreateNewBingoData(curEventData, EventBingoDataList()))
        Records().AddSaveUserData(bingo, bingo.GetParam());
    if ((isNewRepeat || marble.EventId != specialEvent) && marble.ResetAndCreateNewMarbleData(curEventData))
        Records().AddSaveUserData(marble, marble.GetParam());
}

// --- Play time

Routine CSpecialEventManager::Watch() {
    while (curEventData) {
        co_await RealSeconds(1);
        // Counted before the check, so that the second just played belongs to the old day and the
        // new one starts from 0.
        CountPlayTime();
        if (ServerClock().GetCurrentTimeStamp() >= nextCheck) CheckAndRefreshSpecialEvent();
    }
}

// It stops once every gift is reached.
void CSpecialEventManager::CountPlayTime() {
    const auto& gifts = EventChooDataList();
    if (!IsOn(curEventData) || gifts.empty() || PlayTime() >= gifts.back()->PlayTime) return;
    ++UserEventData()->PlayTime;
    // Queued every tenth second, to spare a save on each tick.
    if (std::fmod(PlayTime(), 10.f) == 0)
        Records().AddSaveUserData(*UserEventData(), UserEventData()->GetEventPlayTimeParam(),
                                  SaveDataType::Auto);
    OnChangePlayTime.Raise();
    // Play time grows in whole seconds, so a gift is met exactly once, at 300 for one set to 300.
    // A fractional time in the chart would never match.
    if (std::ranges::count(gifts, PlayTime(), &CEventChooData::PlayTime)) OnChangeCanReceiveReward.Raise();
}

float CSpecialEventManager::PlayTime() const {
    return UserEventData()->PlayTime;
}

bool CSpecialEventManager::IsReceived(const CEventChooData& gift) const {
    // One mark covers all gifts up to it: with 3 stored, ids 1 to 3 are received. Ids must
    // therefore rise with play time.
    return UserEventData()->GetEventReceivedIdx(curEventData) >= gift.Playtime_Id;
}

bool CSpecialEventManager::CanReceivePlayTimeReward() const {
    return curEventData && std::ranges::any_of(EventChooDataList(), [this](const CEventChooData* gift) {
               return gift->PlayTime <= PlayTime() && !IsReceived(*gift);
           });
}

Drops CSpecialEventManager::ReceiveEventPlayTimeReward() {
    Drops rewards;
    // 0 stands for nothing due, so gift ids have to start above it.
    int last = 0;
    for (const CEventChooData* gift : EventChooDataList()) {
        // With gifts at 60, 300 and 600 seconds, 320 played and id 1 received, the first is
        // skipped, the second taken, and the third ends the loop.
        if (!curEventData || gift->PlayTime > PlayTime()) break;
        if (IsReceived(*gift)) continue;
        for (size_t i = 0; i < std::min(gift->Reward_Ids.size(), gift->Reward_Values.size()); ++i)
            AddTo(rewards, Items().GetItemData(gift->Reward_Ids[i]), gift->Reward_Values[i]);
        last = gift->Playtime_Id;
    }
    if (last == 0) return {};
    // Marked before the items are added, so whoever reacts to the new items no longer finds these
    // gifts due.
    UserEventData()->SetEventReceivedIdx(curEventData, last);
    const auto log = CBackendLogManager::Instance();
    Rewards granted;
    log->CreateAndReset_EventLog();
    // The two goods entries must stay on either side of AddItems, which also fills the list that
    // the log reports.
    log->AddLog_Event_BeforeGoods();
    Items().AddItems(rewards, &granted);
    log->AddLog_Event_GainItems(specialEvent, last, granted);
    log->AddLog_Event_AfterGoods();
    log->InsertLog_Event();
    OnChangeCanReceiveReward.Raise();
    return rewards;
}

// --- The attendance board

std::vector<const CEventAttendanceData*> CSpecialEventManager::AttendanceDays() const {
    std::vector<const CEventAttendanceData*> days;
    for (const CEventAttendanceData* row : EventAttendanceDataList())
        if (row->Target_Event_Id == specialEvent) days.push_back(row);
    return days;
}

const CEventShopData* CSpecialEventManager::AttendancePass() const {
    const auto days = AttendanceDays();
    if (days.empty()) return nullptr;
    // The first row names the pass for the whole board. The result is null if that item is not an
    // event shop item.
    return dynamic_cast<const CEventShopData*>(Items().GetItemData(static_cast<int>(days[0]->Pass_Type)));
}

bool CSpecialEventManager::HasAttendancePass() const {
    return Items().GetItemCount(AttendancePass()) > 0;
}

CRewardDataBase CSpecialEventManager::GiftOf(const CEventAttendanceData& day, Track track) const {
    // The track's number is the place in both lists; a row too short for it gives an empty reward,
    // which claiming passes over.
    const auto place = static_cast<size_t>(track);
    if (place >= std::min(day.Reward_Ids.size(), day.Reward_Values.size())) return {};
    return {Items().GetItemData(day.Reward_Ids[place]), day.Reward_Values[place]};
}

bool CSpecialEventManager::IsReceived(const CEventAttendanceData& day, Track track) const {
    return day.Attendance_Index <= UserAttendanceData()->GetReceivedEventAttendanceIdx(track == Track::Free);
}

bool CSpecialEventManager::IsDue(const CEventAttendanceData& day, Track track) const {
    // With day 5 open and free gifts received up to 3, days 4 and 5 are due. A pass bought that
    // day makes premium days 1 to 5 due at once.
    return day.Attendance_Index <= UserAttendanceData()->EventIdx && !IsReceived(day, track) &&
           (track == Track::Free || HasAttendancePass());
}

bool CSpecialEventManager::CanReceiveAttendanceReward() const {
    return curEventData && std::ranges::any_of(AttendanceDays(), [this](const CEventAttendanceData* day) {
               return IsDue(*day, Track::Free) || IsDue(*day, Track::Premium);
           });
}

Rewards CSpecialEventManager::ReceiveEventAttendanceReward(std::initializer_list<Track> tracks) {
    if (!curEventData) return {};
    Rewards due, granted;
    for (const Track track : tracks) {
        // Each track has its own mark, so this starts over for each and a track with nothing due
        // keeps the mark it had.
        int last = 0;
        for (const CEventAttendanceData* row : AttendanceDays()) {
            const CRewardDataBase gift = GiftOf(*row, track);
            if (gift.IsNothing() || !IsDue(*row, track)) continue;
            AddTo(due, gift);
            last = row->Attendance_Index;
        }
        if (last > 0) UserAttendanceData()->SetReceivedEventAttendanceIdx(last, track == Track::Free);
    }
    if (due.empty()) return {};
    Records().AddSaveUserData(*UserAttendanceData(), UserAttendanceData()->GetEventAttendanceParam());
    const auto log = CBackendLogManager::Instance();
    log->CreateAndReset_AttendanceLog();
    log->AddLog_Attendance_BeforeGoods();
    Items().AddItems(due, &granted);
    log->AddLog_Attendance_GainItems(specialEvent, UserAttendanceData()->EventIdx, granted);
    log->AddLog_Attendance_AfterGoods();
    log->InsertLog_Attendance();
    OnChangeCanReceiveReward.Raise();
    return granted;
}

bool CSpecialEventManager::OpenNextEventIdx() {
    if (!IsOn(curEventData)) return false;
    // Nothing is charged here; that is up to the caller. The next day goes on from the raised
    // index: 4 becomes 5 now and 6 tomorrow.
    ++UserAttendanceData()->EventIdx;
    Records().AddSaveUserData(*UserAttendanceData(), UserAttendanceData()->GetEventAttendanceParam());
    OnChangeCanReceiveReward.Raise();
    return true;
}

// --- The shop

// A free package was taken, or the pass has opened its track.
void CSpecialEventManager::HandleAddItem(const CItemDataBase* item, double) {
    if (dynamic_cast<const CEventShopData*>(item)) OnChangeCanReceiveReward.Raise();
}

bool CSpecialEventManager::CanReceiveEventShopReward(PurchaseLimitType limit) const {
    // The count held of a package is measured against its limit, so one with limit 1 is free to
    // take while the count is 0.
    return std::ranges::any_of(EventShopDataList(), [limit](const CEventShopData* offer) {
        return offer->Shop_Type == ShopType::EventPackage && offer->Price_Type == PriceType::Free &&
               offer->Purchase_Limit_Type == limit &&
               Items().GetItemCount(offer) < offer->Purchase_Limit_Value;
    });
}

bool CSpecialEventManager::CanReceiveEventShopReward() const {
    using enum PurchaseLimitType;
    return CanReceiveEventShopReward(Daily) || CanReceiveEventShopReward(Weekly) ||
           CanReceiveEventShopReward(Account);
}

bool CSpecialEventManager::CanReceiveReward() const {
    // A new source of rewards has to be added here and must raise OnChangeCanReceiveReward when
    // its state changes.
    return CanReceivePlayTimeReward() || CanReceiveAttendanceReward() || CanReceiveEventMission() ||
           CanReceiveEventShopReward();
}

}  // namespace lamp
