/*
 * Checks records that move on by days, purchases or rewards: attendance and gift boards, shops,
 * events, passes, bingo, buffs and missions. The tests take their rows from the loaded charts,
 * mostly the first or last of a list, and work out limits such as the last day from them. They
 * then call the record and read its fields or its parameter text. A few saved texts and sizes are
 * written out, so a change to the charts can call for new numbers here.
 */
#include <set>

#include "data/records/RecordTest.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserEventBingoData.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserEventMissionData.h"
#include "lampwright/data/records/CUserGiftData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPassData.h"
#include "lampwright/data/records/ShopRecords.h"

namespace lamp {

class EventRecordsTest : public RecordTest {
 protected:
    // Gives the day of the last row of a kind in list order, not the largest day, so the chart has
    // to list its days upwards. Without a row of that kind the answer is 0. The fields come in as
    // member pointers, which lets attendance and gifts share the search.
    template <class Row>
    static int LastDay(const std::vector<const Row*>& rows, auto field, auto kind, auto day) {
        int last = 0;
        for (const Row* row : rows)
            if (row->*field == kind) last = row->*day;
        return last;
    }
};

TEST_F(EventRecordsTest, AttendanceBoardsAdvanceByTheDay) {
    const auto& days = AttendanceDataList();
    const auto last = [&](AttendanceType board) {
        return LastDay(days, &CAttendanceData::Attendance_Type, board, &CAttendanceData::Attendance_Index);
    };
    const int daily = last(AttendanceType::Daily), newbie = last(AttendanceType::Newbie);
    // The daily board starts over at day 1 only once its last reward was received, so daily - 2
    // received keeps it where it is. The newbie board moves on by itself, from 3 to 4, and stops
    // at its end. Days beyond the end, as in the last case, come back to 1 on the daily board and
    // to the last day on the newbie board.
    struct {
        int day, received, newbieDay;
        bool moves;
        int newDay, newReceived, newNewbieDay;
    } const cases[] = {{0, 0, 0, true, 1, 0, 1},
                       {daily, daily - 2, newbie, false, daily, daily - 2, newbie},
                       {daily, daily - 2, 3, true, daily, daily - 2, 4},
                       {daily, daily, newbie, true, 1, 0, newbie},
                       {daily + 2, daily + 2, newbie + 1, true, 1, 0, newbie}};
    ASSERT_TRUE(Load());
    CUserAttendanceData& boards = *UserAttendanceData();
    for (const auto& each : cases) {
        boards.DailyIdx = each.day;
        boards.ReceivedDailyIdx = each.received;
        boards.NewbieIdx = each.newbieDay;
        EXPECT_EQ(boards.RefreshAttendanceIdx(), each.moves);
        EXPECT_EQ(Records().HasPendingSaves(), each.moves);
        EXPECT_EQ((std::vector{boards.DailyIdx, boards.ReceivedDailyIdx, boards.NewbieIdx}),
                  (std::vector{each.newDay, each.newReceived, each.newNewbieDay}));
        // Empties the queue, since the next case asks again whether anything is pending.
        Records().SaveUserDatasImmediately(SaveDataType::All);
        Pass(0.1);
    }
}

TEST_F(EventRecordsTest, TheFirstPurchaseOpensTheGiftBoard) {
    CUserGiftData& gifts = *UserGiftData();
    // Without a purchase the board stays shut. One bought item opens it, and each refresh then
    // moves it on by a day until the last.
    EXPECT_FALSE(gifts.RefreshFirstPaymentIdx());
    UserShopData()->AddItem(ShopItemDataList().front(), 1);
    const int last =
        LastDay(GiftDataList(), &CGiftData::Gift_Type, GiftType::FirstPayment, &CGiftData::Gift_Index);
    for (int day = 1; day <= last; ++day) {
        EXPECT_TRUE(gifts.RefreshFirstPaymentIdx());
        EXPECT_EQ(gifts.FirstPaymentIdx, day);
    }
    EXPECT_FALSE(gifts.RefreshFirstPaymentIdx());
    EXPECT_EQ(gifts.FirstPaymentIdx, last);

    const auto commemorative =
        std::ranges::count(GiftDataList(), GiftType::Commemorative, &CGiftData::Gift_Type);
    // However long the saved list is, it comes out with one entry for each commemorative gift in
    // the chart.
    ASSERT_TRUE(gifts.SetData({{"CommemorativeGiftList", {1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1}}}));
    EXPECT_EQ(std::ssize(gifts.CommemorativeGiftList), commemorative);
}

TEST_F(EventRecordsTest, PurchasesCountFromTheirFirst) {
    // Taken once for the whole test: no time passes here, so the later stamps must equal it
    // exactly.
    const auto now = ServerClock().GetCurrentTimeStamp();
    const CShopItemData* item = ShopItemDataList().front();
    CUserShopData& shop = *UserShopData();
    EXPECT_TRUE(shop.GetParam(item).IsEmpty());
    // The first purchase drops the fraction, so 2.7 counts as 2. Later ones keep it, and 0.5 more
    // makes 2.5.
    EXPECT_EQ(shop.AddItem(item, 2.7)->Count, 2);
    EXPECT_EQ(shop.AddItem(item, 0.5)->Count, 2.5);
    EXPECT_EQ(shop.GetUserItemDetailData(item)->LastPurchaseTimestamp, now);
    EXPECT_TRUE(shop.GetParam(item).Has("ShopItem_" + ToText(item->Data_Id)));
    EXPECT_FALSE(shop.AddItem(nullptr, 1));

    const CSuddenShopData* offer = SuddenShopDataList().front();
    // A count of 0 opens the offer without buying it: the opening is stamped, the purchase is not.
    const auto opened = UserSuddenShopData()->AddItem(offer, 0);
    EXPECT_EQ(opened->OpenTimestamp, now);
    EXPECT_EQ(opened->LastPurchaseTimestamp, 0);
    EXPECT_EQ(UserSuddenShopData()->AddItem(offer, 1)->LastPurchaseTimestamp, now);
}

TEST_F(EventRecordsTest, RewardsOfEventsAndPassesAreNeverTakenBack) {
    ASSERT_TRUE(Load());
    const CEventData* event = EventDataList().front();
    CUserEventData& events = *UserEventData();
    // The stored row has no such column, and the record answers with -1 for both counters.
    EXPECT_FALSE(Row("UserEventData").contains("EventRepeatIdx"));
    EXPECT_EQ(events.GetEventRepeatIdxParam().Text(), R"({"EventRepeatIdx":-1,"SpringEventRepeatIdx":-1})");
    EXPECT_TRUE(events.GetParam(event).IsEmpty());
    // A lower index does not take a reward back: after 5 the 2 changes nothing, and 6 moves on.
    for (const auto& [index, reached] : {std::pair{5, 5}, {2, 5}, {6, 6}}) {
        events.SetEventReceivedIdx(event, index);
        EXPECT_EQ(events.GetEventReceivedIdx(event), reached);
    }
    // A reward named twice is kept once, in the order of its first mention.
    ASSERT_TRUE(events.SetData({{"SpringReceivedRewards", {3, 1, 3}}}));
    EXPECT_EQ(events.SpringReceivedRewards, (std::vector{3, 1}));
    EXPECT_EQ(events.ResetSpringReward(), 1);
    EXPECT_TRUE(events.SpringReceivedRewards.empty());

    const CPassData* pass = PassDataList().front();
    CUserPassData& passes = *UserPassData();
    EXPECT_TRUE(passes.GetParam(*pass).IsEmpty());
    // The free and the premium track are kept apart. The 4 after the 5 leaves the free one at 5.
    passes.SetPassReceivedPremiumIdx(pass, 3);
    passes.SetPassReceivedFreeIdx(pass, 5);
    passes.SetPassReceivedFreeIdx(pass, 4);
    const std::string column = "Pass_" + ToText(pass->Pass_Type);
    // A lambda and not a value, so that the text is built anew after the pass changes.
    const auto entry = [&] { return WriteJson(passes.GetParam(*pass).Columns().at(column)); };
    EXPECT_EQ(entry(), R"({"Id":9901,"Process":0,"ReceivedFreeIdx":5,"ReceivedPremiumIdx":3})");
    // Starting the pass anew is the one way here to lower the indices: both fall to 0 and the
    // process begins at 40.
    passes.CreateNewPassData(*pass, 40);
    EXPECT_EQ(entry(), R"({"Id":9901,"Process":40,"ReceivedFreeIdx":0,"ReceivedPremiumIdx":0})");
}

TEST_F(EventRecordsTest, ABingoBoardHoldsEachNumberOnce) {
    CUserEventBingoData& bingo = *UserEventBingoData();
    const CEventData* event = EventDataList().back();
    const auto& rewards = EventBingoDataList();
    bingo.BingoClearedLevel = 2;
    // Without rewards no board is made. Making one leaves the cleared level at 2, and only the
    // reset further down sets it to 0.
    EXPECT_FALSE(bingo.CreateNewBingoData(event, {}));
    ASSERT_TRUE(bingo.CreateNewBingoData(event, rewards));
    EXPECT_EQ(bingo.BingoClearedLevel, 2);
    std::set<int> numbers;
    bool isShuffled = false;
    for (const auto& [place, cell] : bingo.DicBingoBoardDatas) {
        numbers.insert(cell->Id);
        // One cell away from its own place is enough. A fair shuffle leaves all 25 in place once
        // in 25! boards, so this does not fail by chance in practice.
        isShuffled |= cell->Id != place;
        EXPECT_FALSE(cell->ReceivedReward);
    }
    // The set drops duplicates, so a size of 25 with 25 as the largest means that no number on the
    // board repeats or goes beyond it.
    EXPECT_EQ(numbers.size(), 25u);
    EXPECT_EQ(*numbers.rbegin(), 25);
    EXPECT_EQ(bingo.DicBingoBoardDatas.rbegin()->first, 25);
    EXPECT_TRUE(isShuffled);

    ASSERT_TRUE(bingo.ResetAndCreateNewBingoData(event, rewards));
    EXPECT_EQ(bingo.BingoClearedLevel, 0);
    EXPECT_EQ(bingo.EventId, event->Event_Id);
    // Loading replaces the whole board. Of the three cells one is left, since an Id of 0 is no
    // number and place 26 lies outside the 25.
    ASSERT_TRUE(
        bingo.SetData(Json::parse(R"({"Bingo_1": {"Id": 0}, "Bingo_3": {"Id": 7}, "Bingo_26": {"Id": 9}})")));
    EXPECT_EQ(bingo.DicBingoBoardDatas.size(), 1u);
}

TEST_F(EventRecordsTest, EveryTimedBuffHasItsEntry) {
    CUserAdBuffData& buffs = *UserAdBuffData();
    // Even an empty row gives one entry for each buff in the chart, so callers find them without
    // creating them first.
    ASSERT_TRUE(buffs.SetData(Json::object()));
    EXPECT_EQ(buffs.AdBuffDataList.size(), AdBuffDataList().size());
    EXPECT_EQ(buffs.FreeAdGold, 0) << "a row older than the free buffs";
    CUserWalkBuffData& walks = *UserWalkBuffData();
    const CTakeWalkData* walk = TakeWalkDataList().front();
    // The second call must hand back the entry that the first one made, not add another for the
    // same walk.
    EXPECT_EQ(walks.CreateWalkBuffDetailData(walk), walks.CreateWalkBuffDetailData(walk));
}

TEST_F(EventRecordsTest, DailyEventMissionsKeepNoMoreThanTheirGoal) {
    CUserEventMissionData& missions = *UserEventMissionData();
    const CEventMissionData* daily = EventMissionDataList().front();
    const std::string column = "Mission_" + ToText(daily->Quest_Id);
    // The saved progress lies far above the goal and is cut down to it on loading.
    ASSERT_TRUE(missions.SetData({{column, {{"Id", daily->Quest_Id}, {"ProgressValue", 1e9}}}}));
    EXPECT_EQ(missions.MissionDataList.front()->ProgressValue, daily->Progress_Value);
}

}  // namespace lamp
