/*
 * Drives the quest manager and the gift manager directly and checks what arrives in the inventory,
 * the records and the analytics events. The mission tests look a mission up by kind and work,
 * report work through CheckAndAddQuest and then collect the reward; the views they hold show the
 * live progress, so it can be read again after a report or a payment. The gift tests set up a gift
 * manager in a scene and open gifts by buying shop rows. Both fixtures run the SetUp of ItemTest
 * before they set up their own manager.
 */
#include <algorithm>

#include "items/ItemTest.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserGiftData.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/InGameGiftManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/types/ContentTypes.h"
#include "services/Analytics.h"

namespace lamp {

// Missions and gifts without their screens, with the game's own charts.
struct MissionsTest : ItemTest {
    // One test below joins a guild and another needs to have none, so the guild is cleared here,
    // and the quests are set up after that.
    void SetUp() override {
        ItemTest::SetUp();
        CBackendGuildManager::Instance()->myGuildData = nullptr;
        Quests().Setup();
    }
    // Takes the first mission of the kind whose work and id both match. It gives null when there
    // is none, and callers use the result unchecked, so the charts must hold such a row.
    static InGameMissionQuestDataPtr Mission(MissionType kind, ProgressType work, int id = 1) {
        for (const auto& mission : Quests().GetInGameMissionQuestDataList(kind))
            if (mission->questBaseData->Progress_Type == work && mission->questBaseData->Progress_Id == id)
                return mission;
        return nullptr;
    }
    // How often it pays.
    static double Receive(const InGameMissionQuestDataPtr& mission) {
        // Turns the payment into a number of goals: with a reward value of 50, a drop of 150 gives
        // 3. Nothing dropped gives 0. On the way it checks that the inventory grew by exactly what
        // the drop says.
        Drops items;
        SkillDrops skills;
        const int reward = mission->questBaseData->Reward_Ids[0];
        const double before = Count(reward);
        Quests().ReceiveReward(mission, items, skills);
        EXPECT_EQ(Count(reward) - before, items.empty() ? 0 : items[0].Count);
        return items.empty() ? 0 : items[0].Count / mission->questBaseData->Reward_Values[0];
    }
};

TEST_F(MissionsTest, EachKindStopsAndPaysInItsWay) {
    CBackendGuildManager::Instance()->myGuildData = std::make_shared<CGuildData>();
    const struct {
        MissionType kind;
        ProgressType work;
        // For Repeat, 3.5 goals are counted in full, pay 3 times and leave 0.5 for the next round.
        // Daily stops at 1 goal however much is done, and Guild at 10, which are paid together.
        double done, counted, paid, left;  // in goals
        bool paysAgain;
    } cases[] = {
        {MissionType::Daily, ProgressType::GearUpgrade, 2.5, 1, 1, 1, false},
        {MissionType::Weekly, ProgressType::KillBoss, 0.5, 0.5, 0, 0.5, true},
        {MissionType::Repeat, ProgressType::LevelUp, 3.5, 3.5, 3, 0.5, true},
        {MissionType::Guild, ProgressType::KillMonster, 99, 10, 10, 0, false},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(static_cast<int>(each.kind));
        const auto mission = Mission(each.kind, each.work);
        const double goal = mission->questBaseData->Progress_Value;
        // A reference, so that the checks below see the value after reporting and after
        // collecting.
        const double& progress = mission->userQuestDetailData->ProgressValue;
        Quests().CheckAndAddQuest(each.work, 1, goal * each.done);
        EXPECT_EQ(progress, goal * each.counted);
        EXPECT_EQ(Quests().CanReceiveReward(each.kind), each.paid > 0);
        EXPECT_EQ(Receive(mission), each.paid);
        EXPECT_EQ(Receive(mission), 0) << "again";
        // Read after both collections, so a refused one must not use up progress either.
        EXPECT_EQ(progress, goal * each.left);
        Quests().CheckAndAddQuest(each.work, 1, goal);
        // One more goal takes Weekly from 0.5 to 1.5 and makes it payable. Daily has been paid
        // already and Guild has had its ten, so both stay closed.
        EXPECT_EQ(Quests().CanReceiveReward(each.kind), each.paysAgain);
    }
}

TEST_F(MissionsTest, AnyVentureCountsWhereNoneIsNamed) {
    // The mission looked up has the id 0, while the work is reported under the id of one dungeon.
    // It counts all the same, because 0 accepts whichever id is reported.
    Quests().CheckAndAddQuest(ProgressType::EnterContents, static_cast<int>(DungeonType::Weapon), 1);
    EXPECT_EQ(
        Mission(MissionType::Repeat, ProgressType::EnterContents, 0)->userQuestDetailData->ProgressValue, 1);
}

TEST_F(MissionsTest, WhoseBlessingsNeverGoOutHasLitThemEachDay) {
    const auto mission = Mission(MissionType::Daily, ProgressType::AdBuff);
    Quests().ResetDailyQuest();
    EXPECT_EQ(Receive(mission), 0);
    // From here on the daily reset itself completes the mission, with no buff reported. The second
    // day shows that the reset also clears the mark of the first payment.
    UserAdBuffData()->AdSkip = true;
    for (const char* day : {"tomorrow", "the day after"}) {
        Quests().ResetDailyQuest();
        EXPECT_EQ(Receive(mission), 1) << day;
    }
}

TEST_F(MissionsTest, OfTheGuildCountOnlyInOne) {
    // SetUp has left no guild, so even a million kills must not move the mission.
    Quests().CheckAndAddQuest(ProgressType::KillMonster, 1, 1e6);
    EXPECT_EQ(Mission(MissionType::Guild, ProgressType::KillMonster)->userQuestDetailData->ProgressValue, 0);
}

TEST_F(MissionsTest, AMissionWithoutAGoalPaysNothing) {
    // The row is copied so that the chart keeps its goal. With a goal of 0 the progress of 5
    // cannot be divided into payments, and the answer has to be none. The row must outlive the
    // view, which is given its address.
    CMissionQuestData row = Mission(MissionType::Repeat, ProgressType::LevelUp)->MissionQuestData();
    row.Progress_Value = 0;
    const auto entry = std::make_shared<CUserMissionDetailData>(row.Quest_Id, 5, 0, false);
    EXPECT_EQ(Receive(std::make_shared<InGameMissionQuestData>(&row, entry)), 0);
}

TEST_F(MissionsTest, TheLastGuideQuestPaysOnce) {
    CUserQuestData& record = *UserQuestData();
    const CQuestBaseData& last = *GuideQuestDataList().back();
    // The record says that the last quest has reached its goal and is not yet paid. Setup has to
    // run again afterwards, since that is what makes it the current guide quest.
    record.CreateGuideQuest(last.Quest_Id, last.Progress_Value, false);
    Quests().Setup();
    const auto told = [event = "quest_" + ToText(last.Quest_Id)] {
        return std::ranges::count(attribution.Events(), event, &AnalyticsEvent::name);
    };
    const auto before = told();  // by other tests
    Drops items;
    SkillDrops skills;
    // The second call comes when no quest follows, and must add neither rewards nor another event.
    for (int i = 0; i < 2; ++i) Quests().ClearGuideQuest(Quests().curGuideQuest, items, skills);
    EXPECT_EQ(items.size(), last.Reward_Ids.size());
    EXPECT_EQ(told(), before + 1);
}

struct GiftsTest : ItemTest {
    void SetUp() override {
        ItemTest::SetUp();
        gifts = SceneObject::Create("Scene")->Add<InGameGiftManager>();
        gifts->Setup();
    }
    static void Buy(PriceType price) {
        const auto& shop = ShopItemDataList();
        // Takes the first shop row with this kind of price; the charts must have one, as the
        // result of the search is used unchecked.
        Items().AddItem(*std::ranges::find(shop, price, &CShopItemData::Price_Type), 1);
    }

    Ref<InGameGiftManager> gifts;
    Drops rewards;
};

TEST_F(GiftsTest, ACommemorativeGiftIsTakenOnce) {
    const auto all = InGameGiftManager::GiftsOf(GiftType::Commemorative);
    EXPECT_TRUE(gifts->ReceiveCommemorativeReward(*all[1], rewards));
    EXPECT_EQ(rewards[0].Count, all[1]->Reward_Values[0]);
    EXPECT_FALSE(gifts->ReceiveCommemorativeReward(*all[1], rewards));
    // The list still held the first gift when the refused call began, so the call empties it even
    // when it pays nothing.
    EXPECT_TRUE(rewards.empty());
    EXPECT_TRUE(gifts->ReceiveAllCommemorativeReward(rewards));
    // The second gift is gone already, so collecting all begins with the first one.
    EXPECT_EQ(rewards[0].ItemData->Data_Id, all[0]->Reward_Ids[0]);
    EXPECT_FALSE(gifts->CanReceiveReward());
    // The record keeps one number for each gift, and 1 means taken.
    EXPECT_EQ(Saved("UserGiftData", "CommemorativeGiftList"), Json(std::vector(all.size(), 1)));
}

TEST_F(GiftsTest, TheFirstPaymentOpensADayEachDay) {
    const CUserGiftData& record = *UserGiftData();
    // A free purchase is not a payment and opens nothing. Paying with cash opens day 1, the
    // refresh opens day 2, and one collection then takes both and moves the received index to 2.
    Buy(PriceType::Free);
    EXPECT_FALSE(gifts->canReceiveFirstPaymentReward);
    Buy(PriceType::Cash);
    EXPECT_TRUE(gifts->canReceiveFirstPaymentReward);
    EXPECT_EQ(record.FirstPaymentIdx, 1);
    EXPECT_TRUE(gifts->RefreshFirstPaymentIdx());
    EXPECT_TRUE(gifts->ReceiveAllFirstPaymentReward(rewards));
    EXPECT_EQ(record.ReceiveFirstPaymentIdx, 2) << "both days at once";
    EXPECT_FALSE(gifts->canReceiveFirstPaymentReward);
    EXPECT_FALSE(gifts->ReceiveAllFirstPaymentReward(rewards));
}

}  // namespace lamp
