/*
 * Lets a player come and go for two years and checks that gifts, offers, missions, passes and
 * tickets are paid once in their day, week or month, or once for good. BeAway() moves the wall
 * clock, hands the server clock a slightly old time and then runs the recharge, so a visit begins
 * with everything up to date. The tests keep their own small model of what is due and compare it
 * with what the managers hand out. The local time zone differs from the UTC days of that model, so
 * a mix-up of the two would show.
 */
#include <algorithm>
#include <cstdlib>

#include "battle/BattleTest.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/features/events/InGameEventManager.h"
#include "lampwright/features/events/InGameGiftManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopPurchases.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/store/CPassManager.h"
#include "lampwright/ui/events/DailyNotice.h"
#include "lampwright/ui/store/ShopSale.h"
#include "support/Gains.h"

namespace lamp {

// A player who lives where the clocks change twice a year, and leaves the game open between his visits.
struct CalendarTest : BattleTest {
    void SetUp() override {
        // The zone belongs to the whole process. It is set before the base class starts the game,
        // and TearDown() puts UTC back after the game has ended, for the tests that follow.
        SetZone("CET-1CEST,M3.5.0,M10.5.0/3");
        BattleTest::SetUp();
        backend.Faults().isCut = true;
        Records().StopSaving();  // to save each of his days takes long
    }
    void TearDown() override {
        BattleTest::TearDown();
        SetZone("UTC0");
    }
    static void SetZone(const char* zone) {
        // In this notation the sign is reversed: CET-1 is one hour ahead of UTC, EST5 five hours
        // behind. tzset() makes the C library read the changed variable.
        setenv("TZ", zone, 1);
        tzset();
    }
    // For seconds, until about midnight, or for days. Then the server tells its time, which is some seconds
    // old when he hears it.
    static void BeAway() {
        const auto untilMidnight = ServerClock().GetNextDailyResetTimeStamp(Now()) - Now().UnixSeconds();
        const double times[] = {random.Real(1, 5), static_cast<double>(untilMidnight + random.Integer(-3, 3)),
                                random.Real(1, 3 * 24 * 3600)};
        BeAway(times[random.Integer(0, 3)]);
    }
    static void BeAway(double seconds) {
        clock.SkipWallTime(seconds);
        // The delay is drawn anew each time, so the time told can step back. If he heard 00:00:02
        // without delay and comes back one second later with a delay of 8, he hears 23:59:55 of
        // the day before.
        ServerClock().RefreshTimestamp(clock.UtcNow().Plus(-random.Real(0, 9)));
        Battle().CheckRechargeAndResetItems();
    }
    static DateTime Now() { return ServerClock().GetCurrentDateTime(); }

    static const CShopItemData& Offer(PriceType price, PurchaseLimitType limit) {
        return **std::ranges::find_if(ShopItemDataList(), [=](const CShopItemData* row) {
            return row->Price_Type == price && row->Purchase_Limit_Type == limit;
        });
    }
    // Whether there was something to take.
    template <PurchaseLimitType limit>
    static bool TakeOffer() {
        // The limit is a template parameter, not an argument, so that each kind of offer fits the
        // plain function pointer in the table of cases.
        const CShopItemData& offer = Offer(PriceType::Free, limit);
        std::vector<CRewardDataBase> bought;
        return !IsUsedUp(offer) && PurchaseShopItem(&offer, 1, bought);
    }
    template <MissionType kind>
    static bool FulfilMission() {
        const auto mission = Quests().GetInGameMissionQuestDataList(kind).front();
        const CMissionQuestData& row = mission->MissionQuestData();
        // Reports the work of the whole mission in one go: a Progress_Value of 10 and a
        // Complete_Value of 3 make 30.
        Quests().CheckAndAddQuest(row.Progress_Type, row.Progress_Id,
                                  row.Progress_Value * row.Complete_Value);
        Drops items;
        SkillDrops skills;
        Quests().ReceiveReward(mission, items, skills);
        return !items.empty();
    }
    static bool CompletePass() {
        const auto pass = Passes().GetInGamePassData(static_cast<int>(PassType::DailyKillMonster));
        for (const CPassData* step : pass->PassDataList)
            Passes().CheckAndAddPassProcess(pass->Type(), step->Complete_Value);
        Drops rewards;
        return Passes().ReceiveFreeReward(pass, rewards);
    }
    static bool UseTickets() {
        const CItemDataBase* ticket = Items().GetItemData(DataId::DungeonWeaponTicket);
        const double count = Items().GetItemCount(ticket);
        // He spends all he has at each visit, so the next count shows the recharge alone: two
        // after a new day, none within the same one.
        Items().AddItem(ticket, -count);
        EXPECT_TRUE(count == 0 || count == 2) << count;
        return count > 0;
    }
    static bool ReachEventGoal() {
        const auto events = InGameEventManager::Instance();
        Road().MaxStage = static_cast<int>(events->GoalsOf(EventType::Stage)[0].goal->Goal);
        return !events->ReceiveAllReward(EventType::Stage).empty();
    }
};

// A row of gifts, one for each day on which he comes.
struct GiftDays {
    std::vector<Gains> days;
    std::vector<CRewardDataBase> (*take)();
    bool beginsAnew = false;  // once all was taken
    // The index of the next day to open, while due holds what was opened and not yet taken. Days
    // he stays away open nothing.
    size_t reached = 0;
    Gains due = {};

    void Reach() {
        // A finished row stays finished unless it begins anew, and then it waits until all is
        // taken. A visit on a new day with gifts still due opens nothing; after the taking, the
        // next new day opens the first gift again.
        if (reached == days.size()) {
            if (!beginsAnew || !due.empty()) return;
            reached = 0;
        }
        for (const auto& [item, count] : days[reached++]) due[item] += count;
    }
};

template <AttendanceType kind>
static GiftDays Board() {
    GiftDays board{{}, [] {
                       std::vector<CRewardDataBase> rewards;
                       InGameAttendanceManager::Instance()->ReceiveAttendanceReward(kind, rewards);
                       return rewards;
                   }};
    board.beginsAnew = kind == AttendanceType::Daily;
    for (const CAttendanceData* day : InGameAttendanceManager::DaysOf(kind))
        board.days.push_back({{day->Reward_Ids, day->Reward_Values}});
    return board;
}

static GiftDays DaysAfterThePayment() {
    GiftDays board{{}, [] {
                       Drops gifts;
                       InGameGiftManager::Instance()->ReceiveAllFirstPaymentReward(gifts);
                       return std::vector<CRewardDataBase>(gifts.begin(), gifts.end());
                   }};
    for (const CGiftData* day : InGameGiftManager::GiftsOf(GiftType::FirstPayment)) {
        Gains& gifts = board.days.emplace_back();
        for (size_t i = 0; i < day->Reward_Ids.size(); ++i) gifts[day->Reward_Ids[i]] = day->Reward_Values[i];
    }
    return board;
}

TEST_F(CalendarTest, InTwoYearsEachDayOfABoardIsPaidOnce) {
    Items().AddItem(&Offer(PriceType::Cash, PurchaseLimitType::Account), 1);
    GiftDays boards[] = {Board<AttendanceType::Daily>(), Board<AttendanceType::Newbie>(),
                         DaysAfterThePayment()};
    const DateTime end = Now().Plus(731 * 24 * 3600.0);
    DateTime day;
    while (Now() < end) {
        SCOPED_TRACE(DateText(Now()));
        // Less than, not unequal: when the time told slips back over midnight, the day before must
        // not count as new, nor the same day a second time.
        const bool isNewDay = day < Now().StartOfDay();
        if (isNewDay) day = Now().StartOfDay();
        const bool isTaking = random.Integer(0, 3) == 0;
        for (GiftDays& board : boards) {
            if (isNewDay) board.Reach();
            if (isTaking) {
                // The model forgets its gifts as it compares them, so taking again before another
                // day opens must bring nothing.
                ASSERT_EQ(Sum(board.take()), std::exchange(board.due, {}));
            }
        }
        BeAway();
    }
}

TEST_F(CalendarTest, AnOfferOfTheMonthIsBackInThatMonthOfTheNextYear) {
    EXPECT_TRUE(TakeOffer<PurchaseLimitType::Monthly>());
    EXPECT_FALSE(TakeOffer<PurchaseLimitType::Monthly>());
    // After a whole year the number of the month is the same again, so the year has to count as
    // well.
    BeAway(365 * 24 * 3600);
    EXPECT_TRUE(TakeOffer<PurchaseLimitType::Monthly>());
}

TEST_F(CalendarTest, AnEventEndsByThePlayersOwnClock) {
    const DateTime start = DateTime::Of(2027, 3, 15), end = DateTime::Of(2027, 3, 29);
    for (const auto& [zone, days, hour] :
         {std::tuple{"CET-1CEST,M3.5.0,M10.5.0/3", "2027.03.15 ~ 2027.03.29", "02:00"},
          {"EST5", "2027.03.14 ~ 2027.03.28", "19:00"}}) {
        SetZone(zone);
        // An end may be given as midnight or as the second before, and both must read alike. In
        // the first zone midnight UTC on 29 March is 02:00, as summer time began the day before;
        // 01:59:59 must show as 02:00 too.
        for (const double lastSecond : {0, 1}) {
            const std::string notice = PeriodNotice(start, end.Plus(-lastSecond));
            EXPECT_TRUE(notice.starts_with(days) && notice.find(hour) != std::string::npos) << notice;
        }
    }
}

// He tries at each visit.
TEST_F(CalendarTest, InTwoYearsWhatComesAgainIsPaidOnceInItsTime) {
    CBackendGuildManager::Instance()->myGuildData = std::make_shared<CGuildData>();
    using Period = int64_t (*)(const DateTime&);
    const Period ever = [](const DateTime&) -> int64_t { return 0; };
    const Period day = [](const DateTime& now) { return now.UnixSeconds() / 86400; };
    // Day 0 of Unix time was a Thursday, so adding 3 makes weeks begin on Monday: Sunday, day 3,
    // gives 6 / 7 = 0, and Monday, day 4, gives 7 / 7 = 1.
    const Period week = [](const DateTime& now) { return (now.UnixSeconds() / 86400 + 3) / 7; };
    const Period month = [](const DateTime& now) -> int64_t { return now.Year() * 12 + now.Month(); };
    struct {
        const char* what;
        Period period;
        bool (*take)();
        // Lies below the 0 of ever, so that even what is paid once for good is expected at the
        // first visit.
        int64_t last = -1;
    } cases[] = {
        {"a free offer of the day", day, TakeOffer<PurchaseLimitType::Daily>},
        {"a free offer of the week", week, TakeOffer<PurchaseLimitType::Weekly>},
        {"a free offer of the month", month, TakeOffer<PurchaseLimitType::Monthly>},
        {"a free offer", ever, TakeOffer<PurchaseLimitType::Account>},
        {"a mission of the day", day, FulfilMission<MissionType::Daily>},
        {"a mission of the week", week, FulfilMission<MissionType::Weekly>},
        {"a mission of the guild", week, FulfilMission<MissionType::Guild>},
        {"the hunting pass", day, CompletePass},
        {"the road's reward", day, [] { return Road().ReceiveDailyReward(); }},
        {"tickets", day, UseTickets},
        {"a standing event's goal", ever, ReachEventGoal},
    };
    const DateTime end = Now().Plus(731 * 24 * 3600.0);
    while (Now() < end) {
        SCOPED_TRACE(DateText(Now()));
        for (auto& each : cases) {
            const int64_t period = each.period(Now());
            ASSERT_EQ(each.take(), each.last < period) << each.what;
            // Never goes down, so a time told a few seconds back, in the period before, leads to
            // no second payment.
            each.last = std::max(each.last, period);
        }
        BeAway();
    }
}

}  // namespace lamp
