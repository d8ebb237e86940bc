/*
 * Plays the spring anniversary through its manager and the player's records: daily gifts, a pass
 * with a free and a premium track, a prize board and a costume. The clock is set or skipped, and
 * Setup() or the running game then brings the records up to that time. Attendance and pass advance
 * together by the days on which he comes, and both start over with a new month. The longest test
 * keeps its own count of visits and holds the manager to it.
 */
#include <set>

#include "battle/BattleTest.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/features/events/CAnniversaryEventManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopPurchases.h"
#include "support/Gains.h"

namespace lamp {

struct AnniversaryTest : BattleTest {
    using Track = CAnniversaryEventManager::Track;

    static CAnniversaryEventManager& Party() { return *CAnniversaryEventManager::Instance(); }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
};

// He comes on most days, some at midnight's edge, and takes what is due now and then.
TEST_F(AnniversaryTest, TwoYearsOfComingBackLoseNoGiftAndPayNoneTwice) {
    CUserAttendanceData& record = *UserAttendanceData();
    const auto days = CAnniversaryEventManager::AttendanceDays();
    const auto steps = CAnniversaryEventManager::PassSteps();
    const int most = static_cast<int>(days.size());
    const DateTime start = DateTime::Of(2027, 12, 30, 23, 50), end = start.Plus(731 * 24 * 3600.0);
    ServerClock().RefreshTimestamp(start);
    Party().Setup();
    int visits = 0, taken = 0, runs = 0, leapDays = 0, month = 0;
    DateTime lastVisit;
    random.Seed(7);  // whatever was drawn before: in this life he comes on 29 February
    for (DateTime now = start; now < end; now = ServerClock().GetCurrentDateTime()) {
        if (std::exchange(month, now.Month()) != now.Month()) {
            ++runs;
            visits = taken = 0;
        }
        // Several visits on one day count once, and the count stops at the number of gift days,
        // since it bounds the index into them below.
        if (std::exchange(lastVisit, now.StartOfDay()) != now.StartOfDay())
            visits = std::min(visits + 1, most);
        leapDays += now.Month() == 2 && now.Day() == 29;
        ASSERT_EQ(record.SpringIdx, visits) << DateText(now);
        ASSERT_EQ(CAnniversaryEventManager::PassIdx(), visits) << DateText(now);
        if (random.Integer(0, 3) == 0) {
            // What he left lying is due at once. With taken at 1 and visits at 3 the loop adds
            // days[1] and days[2]; with both equal, expected stays empty and the manager must give
            // nothing.
            Gains expected, onPass;
            for (int i = taken; i < visits; ++i) {
                expected[days[i]->Reward_Ids[0]] += days[i]->Reward_Values[0];
                onPass[steps[i]->Reward_Ids[0]] += steps[i]->Reward_Value[0];
            }
            taken = visits;
            ASSERT_EQ(Sum(Party().ReceiveAttendanceReward()), expected) << DateText(now);
            ASSERT_TRUE(Party().ReceiveAttendanceReward().empty()) << DateText(now);
            ASSERT_EQ(Party().ReceivePassReward({Track::Free, Track::Premium}).empty(), onPass.empty());
            ASSERT_TRUE(Party().ReceivePassReward({Track::Free}).empty()) << DateText(now);
        }
        // From about half an hour to two and a half days: enough to come twice on one day or to
        // miss some, too little to jump over a month.
        clock.SkipWallTime(random.Real(0.02f, 2.5f) * 24 * 3600);
        Party().Setup();
    }
    EXPECT_GE(runs, 24);
    EXPECT_GE(leapDays, 1);
}

TEST_F(AnniversaryTest, TheDayChangesWhileTheGameRuns) {
    ServerClock().RefreshTimestamp(DateTime::Of(2027, 6, 10, 23, 59, 30));
    Party().Setup();
    const int before = UserAttendanceData()->SpringIdx;
    // 25 seconds lead to 23:59:55, and 60 more to 00:00:55 of the next day. Setup() is not called
    // again, so the running game has to notice midnight by itself.
    Pass(25);
    EXPECT_EQ(UserAttendanceData()->SpringIdx, before);
    Pass(60);
    EXPECT_EQ(UserAttendanceData()->SpringIdx, before + 1);
}

TEST_F(AnniversaryTest, EveryPrizeIsDrawnOnceForATicketEach) {
    const int prizes = static_cast<int>(AnniversaryEventDataList().size());
    // Brings his tickets to one fewer than there are prizes, whatever he held before, so that the
    // loop spends them all and leaves one prize on the board.
    Items().AddItem(DataId::Spring, prizes - 1 - Count(DataId::Spring));
    for (int drawn = 1; drawn < prizes; ++drawn) {
        EXPECT_FALSE(Party().ResetEventRewards());
        ASSERT_EQ(Party().SummonEventReward().empty(), false) << drawn;
    }
    EXPECT_EQ(Count(DataId::Spring), 0);
    EXPECT_TRUE(Party().SummonEventReward().empty()) << "without a ticket";
    Items().AddItem(DataId::Spring, 2);
    EXPECT_FALSE(Party().SummonEventReward().empty());
    EXPECT_TRUE(Party().SummonEventReward().empty()) << "the board is empty";
    // One of the two tickets paid for the last prize. The empty board took none, and the draw
    // after the reset lives on the one left over.
    EXPECT_EQ(Count(DataId::Spring), 1);
    const auto& drawn = UserEventData()->SpringReceivedRewards;
    EXPECT_EQ(std::set<int>(drawn.begin(), drawn.end()).size(), static_cast<size_t>(prizes));
    EXPECT_TRUE(Party().ResetEventRewards());
    EXPECT_FALSE(Party().SummonEventReward().empty());
}

TEST_F(AnniversaryTest, ThePremiumTrackIsForWhoHasThePassOfThisRun) {
    ServerClock().RefreshTimestamp(DateTime::Of(2027, 6, 10));
    Party().Setup();
    const CPassData& first = *CAnniversaryEventManager::PassSteps()[0];
    EXPECT_FALSE(Party().CanReceivePassReward(Track::Premium));
    EXPECT_EQ(Sum(Party().ReceivePassReward({Track::Free, Track::Premium})),
              (Gains{{first.Reward_Ids[0], first.Reward_Value[0]}}));
    std::vector<CRewardDataBase> bought;
    ASSERT_TRUE(PurchaseShopItem(CAnniversaryEventManager::PremiumPass(), 1, bought));
    EXPECT_EQ(Sum(Party().ReceivePassReward({Track::Free, Track::Premium})),
              (Gains{{first.Reward_Ids[1], first.Reward_Value[1]}}));
    // The first step is now taken on both tracks, so another must open before the premium track
    // has something to give again.
    Party().OpenNextPassIdx();
    EXPECT_TRUE(Party().CanReceivePassReward(Track::Premium));
    // July begins a new run: the pass bought in June no longer counts, while the free track has a
    // first step ready.
    ServerClock().RefreshTimestamp(DateTime::Of(2027, 7, 1));
    Party().Setup();
    EXPECT_FALSE(CAnniversaryEventManager::HasPremiumPass());
    EXPECT_TRUE(Party().CanReceivePassReward(Track::Free));
}

TEST_F(AnniversaryTest, TheCostumeIsGivenOnce) {
    EXPECT_FALSE(Party().ReceiveFreeCostumeReward().empty());
    EXPECT_TRUE(Party().ReceiveFreeCostumeReward().empty());
    EXPECT_FALSE(Party().CanReceiveFreeCostume());
}

}  // namespace lamp
