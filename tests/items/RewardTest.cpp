/*
 * Checks what the player is paid for kills, dungeon steps, waves, absence and levels, and when
 * shop offers open, run out and renew. Tests set up chart rows or take loaded ones, then call the
 * reward functions. Some calls hand back a list, which Listed turns into the form of told; others
 * grant, and told or Count shows what arrived. Cases that depend on dates move the server clock
 * first.
 */
#include "items/ItemTest.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "services/Analytics.h"

namespace lamp {

struct RewardTest : ItemTest {
    using Drops = std::vector<CDropItemData>;
    static Told Listed(const Drops& drops) {
        Told list;
        for (const CDropItemData& drop : drops) list.emplace_back(drop.ItemData->Data_Id, drop.Count);
        return list;
    }
    template <class Row>
    static Row Stage(std::vector<int> ids, std::vector<double> values) {
        Row row;
        row.Stage_Reward_Ids = std::move(ids);
        row.Stage_Reward_Values = std::move(values);
        return row;
    }
    // The short Pass after the jump lets the game run at the new time before the next check.
    static void GoTo(const DateTime& moment) {
        ServerClock().RefreshTimestamp(moment);
        Pass(0.05);
    }
    static void Wait(double seconds) { GoTo(ServerClock().GetCurrentDateTime().Plus(seconds)); }
};

TEST_F(RewardTest, DropsOfAKillFollowTheirRatesAndTheHerosGains) {
    CStageData stage;
    stage.DropItem_Ids = {8, 218, 9, 10};
    stage.DropItem_Value = {1, 1, 0.5, 2};
    stage.DropItem_Rates = {1, 1, 1, 0};
    stage.Gold_Value = 100;
    stage.Exp_Value = 10;
    // No hero is in the scene yet, so the plain values count. Item 8 is dropped; 218 needs a
    // running event, half a piece of 9 comes to nothing, and 10 has rate 0.
    DropStageItems(&stage);
    EXPECT_EQ(told, (Told{{8, 1}, {DataId::Exp, 10}, {DataId::Gold, 100}}));

    const CEventData event;
    CSpecialEventManager::Instance()->curEventData = &event;
    // From here the hero's gains are multiplied in: ItemGain_Per 0 takes away the item drops, and
    // gold becomes 100 * 1.5 * 2 = 300. Experience stays at 10.
    const auto hero = SceneObject::Create("InGame")->Add<InGameBuffManager>();
    auto& gains = *hero->CharacterStatus.Status;
    gains.ItemGain_Per = 0;
    gains.GoldGain_Per = 1.5;
    gains.AdGold_Per = 2;
    told.clear();
    DropStageItems(&stage);
    EXPECT_EQ(told, (Told{{DataId::Exp, 10}, {DataId::Gold, 300}}));
    gains.ItemGain_Per = 1;
    stage.DropItem_Rates = {0, 1, 0, 0};
    EXPECT_EQ(DropStageItems(&stage).size(), 3u) << "the event's drop";
    // The event lives on this test's stack, so the manager must let go of it before the test
    // returns.
    CSpecialEventManager::Instance()->curEventData = nullptr;
}

TEST_F(RewardTest, EachContentPaysByItsOwnRule) {
    // Id 1 stands twice to show how repeats are treated: tower and weapon add them, 7 + 3 = 10,
    // while wing pays the first 7 alone. Tower keeps the 0.5 of id 2, weapon leaves it out. Id
    // 15000 is paid by none of the three.
    const std::vector<int> ids{1, 2, 15000, 1};
    const std::vector<double> values{7, 0.5, 9, 3};
    const auto tower = Stage<CTowerData>(ids, values);
    EXPECT_EQ(Listed(RewardsOfStep(&tower)), (Told{{1, 10}, {2, 0.5}}));
    const auto weapon = Stage<CDungeonWeaponData>(ids, values);
    EXPECT_EQ(Listed(RewardsOfStep(&weapon)), (Told{{1, 10}}));
    const auto wing = Stage<CDungeonWingData>(ids, values);
    EXPECT_EQ(Listed(RewardsOfStep(&wing)), (Told{{1, 7}}));
    EXPECT_TRUE(RewardsOfStep(nullptr).empty());
    EXPECT_TRUE(told.empty()) << "asking grants nothing";
    DropContentsItems(&tower);
    EXPECT_EQ(told, (Told{{1, 10}, {2, 0}}));

    CDungeonOrcData orc;
    orc.Stage_Id = 3;
    orc.Clear_Reward_Ids = 1;
    orc.Clear_Reward_Values = 50;
    orc.Repeat_Clear_Reward_Ids = 2;
    orc.Repeat_Clear_Reward_Values = 5;
    EXPECT_EQ(Listed(RewardsOfStep(&orc)), (Told{{1, 50}}));
    // The first-clear reward holds until the saved level reaches the stage. With OrcClearLevel at
    // 3 and Stage_Id 3, the repeat reward takes its place.
    UserDungeonData()->OrcClearLevel = 3;
    EXPECT_EQ(Listed(RewardsOfStep(&orc)), (Told{{2, 5}}));
}

TEST_F(RewardTest, ElementsHaveTheirDays) {
    auto water = Stage<CDungeonSkillData>({13}, {7});
    water.Stage_Type = SkillDungeonStageType::Water;
    const struct {
        int day;  // of June 2026, which begins on a Monday
        double count;
    } cases[] = {{1, 7}, {2, 8}, {3, 7}, {5, 8}, {7, 8}};
    for (const auto& c : cases) {
        GoTo(DateTime::Of(2026, 6, c.day, 12));
        EXPECT_EQ(Listed(RewardsOfStep(&water)), (Told{{13, c.count}})) << c.day;
    }
}

TEST_F(RewardTest, CreatorWavesDrawOnceForEachWave) {
    CStageData stage;
    stage.Stage_Id = 1;
    CDungeonWaveData wave;
    wave.Stage_Id = 3;
    auto& system = Tunables();
    system.Wave_Reward_Ids = {1, 2};
    system.Wave_Reward_Values = {};
    system.Wave_Reward_Values[100] = {10, 1};
    system.Wave_Reward_Rates = {0, 1};
    EXPECT_EQ(Listed(GetDungeonWaveRewardItems(&stage, &wave, 2, false)), (Told{{1, 10}, {2, 1}}));
    // The list above ignores the rates and names both items; the draw obeys them. Item 1 with rate
    // 0 stays out, and item 2 with rate 1 comes for 3 waves, times the 2 passed in: 3 * 2 * 1 = 6.
    EXPECT_EQ(Listed(DropDungeonCreatorItems(&stage, &wave, 2)), (Told{{2, 6}}));
    system.Wave_Reward_Rates = {0, 0.985f};
    EXPECT_TRUE(DropDungeonCreatorItems(&stage, &wave, 2).empty());
}

TEST_F(RewardTest, AnAbsenceCountsFromTenMinutesToTwelveHours) {
    const CStageData& stage = *Charts().GetStageData(20);
    const struct {
        float seconds, counted;
    } cases[] = {{599, 0}, {600, 10}, {3659, 60}, {43200, 720}, {100000, 720}};
    for (const auto& c : cases) {
        // The call writes the capped time back, so it gets a variable of its own: 100000 becomes
        // 43200, while 599 stays as it is though it pays nothing.
        float seconds = c.seconds;
        const Drops drops = GetOfflineRewardItems(seconds, 20);
        EXPECT_EQ(seconds, std::min(c.seconds, 43200.0f));
        // Whole minutes count, at 144 kills a minute: 3659 seconds are 60 minutes, or 8640 times
        // the stage's gold and experience.
        const double kills = 144 * c.counted;
        const Told expected{{DataId::Gold, stage.Gold_Value * kills}, {DataId::Exp, stage.Exp_Value * kills}};
        EXPECT_EQ(Listed(drops), c.counted > 0 ? expected : Told()) << c.seconds;
    }
}

TEST_F(RewardTest, EveryLevelReachedPays) {
    // Within the chart a level brings 5 points, so 7 to 10 gives 15. Level 5000 itself brings 100
    // stars, and the three after it one apiece. Reaching 10 or 5000 sends an analytics event, but
    // passing 20 on the way to 21 sends none.
    const struct {
        int from, to;
        double points, stars;
        const char* event;
    } cases[] = {{7, 10, 15, 0, "level_0010"},
                 {19, 21, 10, 0, ""},
                 {4999, 5000, 5, 100, "level_5000"},
                 {5000, 5003, 15, 3, ""},
                 {14999, 15002, 0, 8, ""}};  // past the chart
    for (const auto& c : cases) {
        attribution.Reset();
        const double points = Count(DataId::StatPoint), stars = Count(DataId::StarPoint);
        UserProfileData()->Level = c.to;
        UserProfileData()->OnAddLevel.Raise(c.to - c.from);
        EXPECT_EQ(Count(DataId::StatPoint), points + c.points) << c.to;
        EXPECT_EQ(Count(DataId::StarPoint), stars + c.stars) << c.to;
        const auto& events = attribution.Events();
        EXPECT_EQ(events.empty() ? "" : events[0].name, c.event) << c.to;
    }
}

TEST_F(RewardTest, ExperienceMayRaiseSeveralLevelsAtOnce) {
    double exp = 1;
    for (int level = 1; level <= 3; ++level) exp += CharLevelDataList()[level - 1]->Exp;
    const double points = Count(DataId::StatPoint);
    UserProfileData()->Level = 1;
    Items().AddItem(DataId::Exp, exp - Count(DataId::Exp));
    EXPECT_EQ(UserProfileData()->Level, 4);
    EXPECT_EQ(Count(DataId::Exp), 1);
    EXPECT_EQ(Count(DataId::StatPoint), points + 15);
}

TEST_F(RewardTest, PackagesOfALevelAreOnOfferForAWhile) {
    EXPECT_FALSE(Offers().CheckOpenNewSuddenShopItem(101));
    const auto* package = Offers().CheckOpenNewSuddenShopItem(100);
    ASSERT_TRUE(package);
    // Stops 10 seconds short of the end. Asking for level 300 then starts the time anew, so the
    // offer is still open 20 seconds later, 10 past its first end.
    Wait(package->Limit_Time - 10);
    EXPECT_EQ(Offers().CheckOpenNewSuddenShopItem(300), package) << "a fresh hour";
    Wait(20);
    EXPECT_EQ(Offers().OpenSuddenShopItemDataList.size(), 1u);
    Items().Setup();
    EXPECT_EQ(Offers().OpenSuddenShopItemDataList.size(), 1u);
    Wait(package->Limit_Time);
    EXPECT_TRUE(Offers().OpenSuddenShopItemDataList.empty());
    EXPECT_FALSE(Offers().CheckOpenNewSuddenShopItem(500)) << "what has run out never comes back";
}

TEST_F(RewardTest, FreeOffersComeBackWithTheirPeriod) {
    const auto* daily = dynamic_cast<const CShopItemData*>(Items().GetItemData(9001));
    ASSERT_EQ(daily->Price_Type, PriceType::Free);
    ASSERT_EQ(daily->Purchase_Limit_Type, PurchaseLimitType::Daily);
    // The flag belongs to a whole shop, so its other free rows are bought up to their limit first;
    // otherwise one of them could keep it true after the daily one is taken.
    for (const auto* row : ShopItemDataList())
        if (row != daily && row->Shop_Type == daily->Shop_Type && row->Price_Type == PriceType::Free)
            Items().AddItem(row, row->Purchase_Limit_Value);
    const auto isFree = [&] { return Offers().canReceiveShopReward[daily->Shop_Type]; };
    EXPECT_TRUE(isFree());
    Items().AddItem(daily, 1);
    EXPECT_FALSE(isFree());
    EXPECT_EQ(Saved("UserShopData", "ShopItem_9001").value("Count", 0), 1);

    const DateTime now = ServerClock().GetCurrentDateTime();
    Offers().ResetPurchasedLimitShopItems(now.Plus(60));
    EXPECT_FALSE(isFree());
    Offers().ResetPurchasedLimitShopItems(now.Plus(86400));
    EXPECT_TRUE(isFree());
}

TEST_F(RewardTest, WeeksBeginOnMonday) {
    auto weekly = *dynamic_cast<const CShopItemData*>(Items().GetItemData(9001));
    weekly.Data_Id = 9999;
    weekly.Purchase_Limit_Type = PurchaseLimitType::Weekly;
    const auto* row = Put(weekly, ShopItemDataList());
    const struct {
        int bought, asked;  // days of June 2026, which begins on a Monday
        bool isReset;
    } cases[] = {
        {3, 7, false}, {3, 8, true}, {1, 7, false}, {1, 8, true}, {15, 3, true}};  // a clock was ahead
    // A purchase that is kept stays for the next case, which adds one more, so the check asks for
    // zero rather than an exact count. In the last case the date asked lies before the purchase,
    // and the different week still clears it.
    for (const auto& c : cases) {
        GoTo(DateTime::Of(2026, 6, c.bought, 12));
        Items().AddItem(row, 1);
        Offers().ResetPurchasedLimitShopItems(DateTime::Of(2026, 6, c.asked));
        EXPECT_EQ(Count(9999) == 0, c.isReset) << c.bought << " to " << c.asked;
    }
}

}  // namespace lamp
