/*
 * Plays the special event through simulated days and compares its records with the inventory. Time
 * moves in two ways: Sleep skips the clock and then asks the event to refresh, while Pass lets the
 * game run on. The refresh is where visits, boards, daily limits and play time change over, so
 * tests set up records first and sleep afterwards. Fortnights bring either bingo or marbles, and
 * SleepUntil finds the first day of the wanted sort. Both boards are paid for in dice, so these
 * have to be given before playing.
 */
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/types/ContentTypes.h"

#include <set>

#include "battle/BattleTest.h"
#include "engine/base/Random.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserEventBingoData.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserMarbleData.h"
#include "lampwright/features/events/CAnniversaryEventManager.h"
#include "lampwright/features/events/EventBingo.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/features/events/EventMarble.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

struct SpecialEventTest : BattleTest {
    using Track = CSpecialEventManager::Track;
    // Item ids. Stamps and throws cost one dice each, while play time, missions and laps pay
    // candy.
    static constexpr int candy = 218, dice = 219;

    static CSpecialEventManager& Festival() { return *CSpecialEventManager::Instance(); }
    static CUserAttendanceData& Board() { return *UserAttendanceData(); }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    // Off to another day, and back for long enough that the game notices.
    static void Sleep(double days) {
        // Skipping moves the clock alone; the refresh after it makes the event take note. Less
        // than a day may end on the same date, which must not count as a new visit.
        clock.SkipWallTime(days * 24 * 3600);
        Festival().CheckAndRefreshSpecialEvent();
    }
    // Whole days since the epoch, so it changes at midnight of the time stamp and not 24 hours
    // after the last visit.
    static int64_t Today() { return ServerClock().GetCurrentTimeStamp() / (24 * 3600); }
    // Up to the first day of a fortnight with bingo, or of one with marbles.
    static void SleepUntil(bool hasBingo) {
        // Sleeps at least once, even if today would already do. The steps are single days because
        // the test for EventIdx 1, the first visit of a fortnight, could otherwise pass it by.
        do Sleep(1);
        while (Festival().HasBingo() != hasBingo || Board().EventIdx != 1);
    }
};

TEST_F(SpecialEventTest, TwoYearsOfFortnightsLoseNoGiftAndPayNoneTwice) {
    const auto days = Festival().AttendanceDays();
    // Two years, one of them with a leap day: 365 + 366 = 731.
    const int64_t end = Today() + 731;
    int visits = 0, fortnight = Festival().eventRepeatIdx;
    int64_t lastVisit = 0;
    double expected = Count(dice);
    while (Today() < end) {
        const bool isNewFortnight = std::exchange(fortnight, Festival().eventRepeatIdx) != fortnight;
        if (isNewFortnight) visits = 0;
        // Counts dates on which the player came, not sleeps: waking twice on one date adds 1, and
        // so does a sleep of three days. Starting from 0 makes the first round a visit.
        if (std::exchange(lastVisit, Today()) != Today()) ++visits;
        ASSERT_EQ(Board().EventIdx, visits) << "day " << Today();
        // Gifts pile up between collections: after a collection on visit 3, the one on visit 6 has
        // to pay days 4, 5 and 6 together.
        if (visits % 3 == 0 || isNewFortnight) {  // not taken every day
            // Summed before collecting, because collecting changes what is due. The sum covers the
            // free track, and no pass is bought in this test, so dice paid by the premium track
            // would break the equality below.
            for (const CEventAttendanceData* day : days)
                if (Festival().IsDue(*day, Track::Free) && day->Reward_Ids[0] == dice)
                    expected += day->Reward_Values[0];
            Festival().ReceiveEventAttendanceReward({Track::Free, Track::Premium});
            ASSERT_EQ(Board().ReceivedFreeEventIdx, visits);
            ASSERT_TRUE(Festival().ReceiveEventAttendanceReward({Track::Free}).empty());
            ASSERT_EQ(Count(dice), expected);
        }
        // From a fifth of a day to three days, so that some sleeps stay within a date and others
        // leave dates out.
        Sleep(random.Real(0.2f, 3));
        // The start belongs to the fortnight and the end does not, so neighbouring fortnights
        // share no moment.
        EXPECT_GE(ServerClock().GetCurrentDateTime(), Festival().RepeatStart());
        EXPECT_LT(ServerClock().GetCurrentDateTime(), Festival().RepeatEnd());
    }
    // Guards against a run in which nothing was paid and the equalities held at zero.
    EXPECT_GT(Count(dice), 100);
}

TEST_F(SpecialEventTest, AFortnightTakesThePassAndBringsNewBoardsAndADayNewLimits) {
    SleepUntil(true);
    const CEventShopData* pass = Festival().AttendancePass();
    Items().AddItem(pass, 1);
    const auto limited = [](PurchaseLimitType limit) {
        // The first row with the wanted limit; the chart must have one, as the result is used
        // unchecked.
        const auto& shop = EventShopDataList();
        return *std::ranges::find(shop, limit, &CEventShopData::Purchase_Limit_Type);
    };
    const CEventShopData* daily = limited(PurchaseLimitType::Daily);
    const CEventShopData* monthly = limited(PurchaseLimitType::Monthly);
    Items().AddItem(daily, 1);
    Items().AddItem(monthly, 1);
    // Progress is written straight into the records, so that there is something for the new
    // fortnight to clear.
    UserEventBingoData()->BingoClearedLevel = 3;
    UserMarbleData()->CompletedCount = 5;

    // After one day the daily purchase can be made again, while the pass, the other purchase and
    // the bingo level stay as they were.
    Sleep(1);
    EXPECT_TRUE(Festival().HasAttendancePass());
    EXPECT_EQ(Items().GetItemCount(daily), 0);
    EXPECT_EQ(Items().GetItemCount(monthly), 1);
    EXPECT_EQ(UserEventBingoData()->BingoClearedLevel, 3);
    // 1 + 13 = 14 days after the first day of a bingo fortnight comes the first day of one with
    // marbles. Both boards are cleared, although just one of them could be played.
    Sleep(13);
    EXPECT_FALSE(Festival().HasAttendancePass());
    EXPECT_FALSE(Festival().HasBingo());
    EXPECT_EQ(Items().GetItemCount(monthly), 0);
    EXPECT_EQ(UserEventBingoData()->BingoClearedLevel, 0);
    EXPECT_EQ(UserMarbleData()->CompletedCount, 0);
}

TEST_F(SpecialEventTest, ItsGoodsCanEndWithTheirFortnight) {
    SleepUntil(true);
    Items().AddItem(candy, 5);
    Sleep(1);
    // Within the same fortnight the goods are kept and the call says that it did nothing.
    EXPECT_FALSE(Festival().RefreshEventGoodsItem());
    Sleep(13);
    // The change of fortnight alone leaves the goods in the inventory. They go when
    // RefreshEventGoodsItem is called, candy and dice together.
    EXPECT_GE(Count(candy), 5);
    EXPECT_TRUE(Festival().RefreshEventGoodsItem());
    EXPECT_EQ(Count(candy) + Count(dice), 0);
}

TEST_F(SpecialEventTest, PlayingForAWhilePaysEachGiftOnce) {
    const auto& gifts = EventChooDataList();
    // Stops ten short of the first gift, and the next Pass goes ten beyond it: for a gift at 600
    // that is 590 and then 610.
    Pass(gifts[0]->PlayTime - 10);
    EXPECT_FALSE(Festival().CanReceivePlayTimeReward());
    EXPECT_TRUE(Festival().ReceiveEventPlayTimeReward().empty());
    Pass(20);
    EXPECT_TRUE(Festival().CanReceivePlayTimeReward());
    const double before = Count(candy);
    Festival().ReceiveEventPlayTimeReward();
    EXPECT_EQ(Count(candy), before + gifts[0]->Reward_Values[0]);
    EXPECT_TRUE(Festival().ReceiveEventPlayTimeReward().empty());

    // Jumps close to the last gift instead of playing up to it. Twenty more would end 15 beyond,
    // but the count stays at the value of the last gift.
    UserEventData()->PlayTime = gifts.back()->PlayTime - 5;
    Pass(20);
    EXPECT_EQ(Festival().PlayTime(), gifts.back()->PlayTime) << "counting ends with the last gift";
    // Collected before the night, so that IsReceived on the next day shows the marks being
    // cleared.
    Festival().ReceiveEventPlayTimeReward();
    Sleep(1);
    EXPECT_EQ(Festival().PlayTime(), 0);
    EXPECT_FALSE(Festival().IsReceived(*gifts[0]));
}

TEST_F(SpecialEventTest, AMissionCountsWhatIsDoneAndPaysOnceADay) {
    // Held by reference across Sleep, so the refresh must leave the list in place. The row gives
    // the work, the id and the goal to report.
    const InGameEventMissionData& mission = Festival().inGameEventMissionDataList[0];
    const CEventMissionData& row = *mission.eventMissionData;
    const double before = Count(candy);
    const auto reportAll = [&](int id) {
        // Reports five more than the goal, so that a surplus would show if it were paid or carried
        // over.
        Festival().CheckAndAddQuest(row.Progress_Type, id, row.Progress_Value + 5);
    };
    reportAll(row.Progress_Id + 1);
    EXPECT_FALSE(mission.CanReceive()) << "something else was done";
    for (int day = 1; day <= 2; ++day) {
        reportAll(row.Progress_Id);
        EXPECT_TRUE(Festival().CanReceiveEventMission());
        Festival().ReceiveAllEventMissionReward();
        EXPECT_TRUE(mission.IsReceived());
        EXPECT_TRUE(Festival().ReceiveAllEventMissionReward().empty());
        // Doing the work again after the payment must not open the mission a second time on the
        // same day.
        reportAll(row.Progress_Id);
        EXPECT_FALSE(Festival().CanReceiveEventMission());
        // The total grows by one reward a day, so no other mission may pay candy for the same
        // reports.
        EXPECT_EQ(Count(candy), before + day * row.Reward_Values[0]);
        Sleep(1);
    }
}

// Kinds that no event asks for yet. Each is reported once, for whoever counts it.
TEST_F(SpecialEventTest, EveryEventCountsWhateverItsMissionsAskFor) {
    const struct {
        ProgressType type;
        int wanted, reported;
        // The values are reported one after another, and kinds add them up differently. Upgrades
        // are summed, 3 + 4 = 7. For a cleared stage the lower 30 after 40 changes nothing.
        // UseItem makes 1 out of 100 and 7.
        std::vector<double> values;
        double counted;
    } cases[] = {
        {ProgressType::GearUpgrade, 1, 1, {3, 4}, 7},
        {ProgressType::GearUpgrade, 1, 2, {3}, 0},
        {ProgressType::StageClear, 1, 1, {40, 30}, 40},
        {ProgressType::EnterContents, 0, static_cast<int>(DungeonType::Weapon), {1, 2}, 3},
        {ProgressType::UseItem, 1, 1, {100, 7}, 1},
    };
    for (EventWithMissions* event :
         {static_cast<EventWithMissions*>(&Festival()),
          static_cast<EventWithMissions*>(CAnniversaryEventManager::Instance().Get())}) {
        ASSERT_FALSE(event->inGameEventMissionDataList.empty());
        InGameEventMissionData& mission = event->inGameEventMissionDataList[0];
        CEventMissionData row = *mission.eventMissionData;
        // The mission is pointed at a local copy, so that work and id can be changed for each case
        // without touching the chart. The goal of 100 is above the counts expected, so that
        // reaching it does not cut them short.
        mission.eventMissionData = &row;
        row.Progress_Value = 100;
        for (const auto& each : cases) {
            row.Progress_Type = each.type;
            row.Progress_Id = each.wanted;
            mission.userMissionDetailData->ProgressValue = 0;
            // Reported to the quest manager and not to the event, so the progress shows that the
            // report is passed on to both events.
            for (const double value : each.values) Quests().CheckAndAddQuest(each.type, each.reported, value);
            EXPECT_EQ(mission.userMissionDetailData->ProgressValue, each.counted)
                << event->Name() << " " << static_cast<int>(each.type);
        }
        event->inGameEventMissionDataList.clear();  // its row ends here
    }
}

// Only where its row says so, and from the very second on.
TEST_F(SpecialEventTest, AnEventBeginsAndEndsWhileOnePlays) {
    auto& events = EventDataList();
    const auto place = std::ranges::find(events, 110, &CEventData::Event_Id);
    // The list holds pointers, so the changed copy is handed to the charts to keep; a local row
    // would be gone after the test. Setup then has to run for the event to notice it.
    CEventData row = **place;
    const DateTime now = ServerClock().GetCurrentDateTime();
    row.StartTime = now.Plus(60);
    row.EndTime = now.Plus(120);
    *place = Charts().Keep(std::make_unique<CEventData>(row));
    Festival().Setup();
    EXPECT_FALSE(IsOn(Festival().curEventData));
    // Before the event begins its row is already chosen but not on. The period is counted from
    // midnight of the first day, while the end is the exact second.
    EXPECT_EQ(Festival().RepeatStart(), row.StartTime.StartOfDay());
    EXPECT_EQ(Festival().RepeatEnd(), row.EndTime);
    // 62 seconds pass the start at 60, and 124 in all pass the end at 120. Nothing but playing on
    // happens in between, so the event has to notice both by itself.
    Pass(62);
    EXPECT_TRUE(IsOn(Festival().curEventData));
    EXPECT_EQ(Festival().eventRepeatIdx, 0);
    EXPECT_EQ(Board().EventIdx, 1);
    Pass(62);
    EXPECT_FALSE(Festival().curEventData);
    EXPECT_FALSE(Festival().CanReceivePlayTimeReward());
}

TEST_F(SpecialEventTest, EachStampPaysAnotherCellAndTheLineLeadsToTheNextLevel) {
    SleepUntil(true);
    EXPECT_TRUE(EventBingo::ReceiveEventBingoCardReward().empty()) << "no dice";
    Items().AddItem(dice, 100);
    // A set, so a cell stamped twice would not make it grow. Being one larger after each round
    // proves that a stamp picks a cell still free.
    std::set<int> stamped;
    for (int stamps = 0; !EventBingo::IsLineComplete(); ++stamps) {
        EXPECT_TRUE(EventBingo::ReceiveEventBingoLineReward().empty());
        EXPECT_FALSE(EventBingo::ReceiveEventBingoCardReward().empty());
        for (int cell = 1; cell <= EventBingo::CellCount(); ++cell)
            if (EventBingo::IsStamped(cell)) stamped.insert(cell);
        ASSERT_EQ(std::ssize(stamped), stamps + 1);
    }
    // One dice for each stamp, and none for the calls that were refused.
    EXPECT_EQ(Count(dice), 100 - std::ssize(stamped));
    EXPECT_FALSE(EventBingo::MoveNextBingoLevel()) << "the reward first";
    EXPECT_FALSE(EventBingo::ReceiveEventBingoLineReward().empty());
    EXPECT_TRUE(EventBingo::ReceiveEventBingoLineReward().empty());
    // Goes on stamping until nothing more is paid, with the card full or the dice used up.
    while (!EventBingo::ReceiveEventBingoCardReward().empty()) {
    }
    EXPECT_TRUE(EventBingo::MoveNextBingoLevel());
    EXPECT_EQ(EventBingo::Level(), 2);
    EXPECT_FALSE(EventBingo::IsLineComplete());

    // Puts the player on the highest level without playing those between. The loop after it needs
    // dice left over from the hundred, since without them no line would ever be completed.
    UserEventBingoData()->BingoClearedLevel = Tunables().Bingo_Max_Level - 1;
    while (!EventBingo::IsLineComplete()) EventBingo::ReceiveEventBingoCardReward();
    EventBingo::ReceiveEventBingoLineReward();
    EXPECT_TRUE(EventBingo::MoveNextBingoLevel());
    EXPECT_EQ(EventBingo::Level(), 1) << "from the beginning";
}

// The piece stands where its steps lead, whatever the dice say, on both boards.
TEST_F(SpecialEventTest, AThrowMovesThePieceAndPaysTilesAndLaps) {
    SleepUntil(false);
    EXPECT_FALSE(EventMarble::ThrowDice(false)) << "no dice";
    // An id that no tile of the board has leads back to the start instead of failing.
    UserMarbleData()->MarbleId = 999;
    EXPECT_EQ(EventMarble::Place(), 0) << "the board has other tiles now";
    // Exactly one dice for each throw, so the count must end at 0.
    Items().AddItem(dice, 300);
    const int lapId = EventMarble::Tiles(MarbleType::CompleteRepeatReward)[0]->Reward_Ids;
    int goldenThrows = 0;
    for (int throws = 0; throws < 300; ++throws) {
        // Tiles, place and laps are read before the throw, because it may change all three, even
        // the board itself.
        const auto tiles = EventMarble::Tiles();
        const int place = EventMarble::Place(), laps = EventMarble::Laps();
        const bool isGolden = tiles[0]->Marble_Type == MarbleType::GoldenBoard;
        const auto thrown = EventMarble::ThrowDice(false);
        ASSERT_TRUE(thrown);
        // From place 18 on a board of 20, a throw of 5 gives the end 23: one lap, and the piece
        // stands on 23 % 20 = 3.
        const int end = place + thrown->steps, count = static_cast<int>(tiles.size());
        const bool isLap = end >= count;
        EXPECT_EQ(EventMarble::Laps(), laps + isLap);
        // On a lap its gift must be among the rewards. Without one the last condition makes this
        // side false, whatever the tile paid, since a tile may pay the same item.
        EXPECT_EQ(isLap, std::ranges::any_of(thrown->rewards,
                                             [=](const CRewardDataBase& reward) {
                                                 return reward.itemData->Data_Id == lapId &&
                                                        reward.Count >= 100;
                                             }) &&
                             isLap);
        if (isGolden && isLap) {
            // A throw on the golden board is cut short at the start. With 20 tiles, place 18 can
            // give at most 2 steps, and the piece returns to the start of the normal board.
            EXPECT_EQ(end, count) << "to the golden start, not past it";
            EXPECT_EQ(EventMarble::Tiles()[0]->Marble_Type, MarbleType::NormalBoard);
            EXPECT_EQ(EventMarble::Place(), 0);
        } else if (EventMarble::IsEntrance(*tiles[end % count])) {
            // Landing on an entrance changes the board, and the piece begins at its start. The
            // tile is looked up in the list from before the throw.
            EXPECT_EQ(EventMarble::Tiles()[0]->Marble_Type, MarbleType::GoldenBoard);
            EXPECT_EQ(EventMarble::Place(), 0);
        } else {
            EXPECT_EQ(EventMarble::Place(), end % count);
        }
        goldenThrows += isGolden;
    }
    // Makes sure that chance led to the golden board often enough for its rules to be tested.
    EXPECT_GT(goldenThrows, 10);
    EXPECT_EQ(Count(dice), 0);

    const double candies = Count(candy);
    EXPECT_FALSE(EventMarble::ReceiveLapRewards().empty());
    // The laps of all the throws are paid in one collection, and a second finds nothing left.
    EXPECT_EQ(Count(candy), candies + 50);
    EXPECT_TRUE(EventMarble::ReceiveLapRewards().empty());
}

}  // namespace lamp
