/*
 * Tests the reward passes: progress moves a pass through its steps, reached steps offer free
 * rewards and, once bought, premium ones, and the daily passes start over. The passes are set up
 * before each test, and several checks read the saved record, so progress must also have been
 * stored.
 */
#include "items/ItemTest.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserPassData.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/store/CPassManager.h"

namespace lamp {

struct PassTest : ItemTest {
    static constexpr int hunt = static_cast<int>(PassType::DailyKillMonster);

    void SetUp() override {
        ItemTest::SetUp();
        Passes().Setup();
    }
    // Asked for anew each time, because another setup or a release changes what the manager holds.
    static InGamePassDataPtr Hunt() { return Passes().GetInGamePassData(hunt); }
    // Steps count from one, the list from zero; a step outside it throws.
    static const CPassData& Step(int index) { return *Hunt()->PassDataList.at(index - 1); }
    static bool IsWaiting(PassType pass) { return Passes().CanReceiveReward(pass, pass); }
};

TEST_F(PassTest, StepsAreReachedOneByOneAndTheLastIsComplete) {
    const int steps = static_cast<int>(Hunt()->PassDataList.size());
    // One short of the first step, so that the next single report is the one that reaches it.
    Passes().CheckAndAddPassProcess(hunt, Step(1).Complete_Value - 1);
    EXPECT_FALSE(IsWaiting(PassType::DailyKillMonster));
    Passes().CheckAndAddPassProcess(hunt, 1);
    EXPECT_TRUE(IsWaiting(PassType::DailyKillMonster));
    EXPECT_EQ(Hunt()->PassData->Pass_Index, 2);
    EXPECT_EQ(Saved("UserPassData", "Pass_9902").value("Process", 0), Step(1).Complete_Value);

    // Enough for several steps at once, yet the index moves on by only one.
    Passes().CheckAndAddPassProcess(hunt, Step(steps - 1).Complete_Value);
    for (int step = 3; step < steps; ++step) {
        EXPECT_EQ(Hunt()->PassData->Pass_Index, step) << "one with each report";
        // A report of 0 adds no progress but still lets the pass take its next step.
        Passes().CheckAndAddPassProcess(hunt, 0);
    }
    EXPECT_EQ(Hunt()->PassData->Pass_Index, steps);
    EXPECT_EQ(Hunt()->UserPassDetailData->Process, Step(steps).Complete_Value);
}

TEST_F(PassTest, ALevelPassKnowsWhatWasReachedBefore) {
    UserProfileData()->Level = 400;
    // The fixture has already set the passes up at the old level. Their records must go, or the
    // second setup would find them and not start from level 400.
    UserPassData()->PassDataList.clear();
    Passes().Setup();
    EXPECT_EQ(Passes().GetInGamePassData(9904)->UserPassDetailData->Process, 400);
    EXPECT_EQ(Hunt()->UserPassDetailData->Process, 0);
    EXPECT_EQ(Saved("UserPassData", "Pass_9904").value("Process", 0), 400);
}

TEST_F(PassTest, RewardsAreTakenTogetherAndOnceThePremiumOnesOnceItIsOwned) {
    // Reduces the rewards to the number of entries and the sum of jewels.
    const auto taken = [](const Drops& rewards) {
        double jewels = 0;
        for (const CDropItemData& reward : rewards)
            if (reward.ItemData->Data_Id == DataId::Jewel) jewels += reward.Count;
        return std::pair(rewards.size(), jewels);
    };
    // One report reaches three steps. The rewards follow the progress and not the index, so all
    // three can be taken at once.
    Passes().CheckAndAddPassProcess(hunt, Step(3).Complete_Value);
    Drops rewards;
    EXPECT_FALSE(Passes().ReceivePremiumReward(Hunt(), rewards));
    EXPECT_TRUE(Passes().ReceiveAllReward(Hunt(), rewards));
    EXPECT_EQ(taken(rewards), std::pair(size_t{2}, 200.0));
    // The free rewards are gone after the first time.
    EXPECT_FALSE(Passes().ReceiveFreeReward(Hunt(), rewards));
    EXPECT_EQ(Saved("UserPassData", "Pass_9902").value("ReceivedFreeIdx", 0), 3);
    EXPECT_FALSE(IsWaiting(PassType::DailyKillMonster));

    const auto right = UserShopData()->AddItem(Items().GetItemData(hunt), 1);
    right->Count = 0;  // a limit that begins anew takes no right away
    Passes().HandlePremiumBought(hunt);
    // Buying the premium pass opens the same three steps again, as its rewards are counted apart
    // from the free ones.
    EXPECT_TRUE(IsWaiting(PassType::DailyKillMonster));
    EXPECT_TRUE(Passes().ReceiveAllReward(Hunt(), rewards));
    EXPECT_EQ(taken(rewards), std::pair(size_t{2}, 1000.0));
    EXPECT_EQ(Saved("UserPassData", "Pass_9902").value("ReceivedPremiumIdx", 0), 3);
}

TEST_F(PassTest, TheDayBeginsBothDailyPassesAnewAndCountsPlayTime) {
    Passes().CheckAndAddPassProcess(hunt, 1e6);
    Drops rewards;
    Passes().ReceiveAllReward(Hunt(), rewards);
    Passes().CheckAndAddPassProcess(9903, 5);
    // Kept for comparison, since this pass is not a daily one and must come through the reset
    // unchanged.
    const double levels = Passes().GetInGamePassData(9903)->UserPassDetailData->Process;
    Passes().ResetDailyPass();
    EXPECT_EQ(Hunt()->UserPassDetailData->Process, 0);
    EXPECT_EQ(Hunt()->UserPassDetailData->ReceivedFreeIdx, 0);
    EXPECT_EQ(Hunt()->PassData->Pass_Index, 1);
    EXPECT_EQ(Passes().GetInGamePassData(9903)->UserPassDetailData->Process, levels);
    Pass(10.5);
    // Only whole seconds of the 10.5 count.
    EXPECT_EQ(Passes().GetInGamePassData(9901)->UserPassDetailData->Process, 10);
    Passes().Release();
    // Lets time run on after the release, when the play time has no pass left to go to.
    Pass(5);
    EXPECT_FALSE(Hunt());
}

}  // namespace lamp
