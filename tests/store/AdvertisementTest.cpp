#include "items/ItemTest.h"
#include "lampwright/store/CAdsManager.h"
#include "services/Analytics.h"
#include "services/StandInPanel.h"

namespace lamp {

struct AdvertisementTest : ItemTest {
    void SetUp() override {
        ItemTest::SetUp();
        // Drops events recorded during the set-up, so the count below starts from zero.
        attribution.Reset();
        ads = CAdsManager::Instance();
        Pass(1);
    }
    void TearDown() override {
        // The answer is static and would otherwise reach the next test.
        StandInPanel::answerOfTest.reset();
        ItemTest::TearDown();
    }
    void Show(bool isWatched) {
        StandInPanel::answerOfTest = isWatched;
        ads->OnUserEarnedRewardAction = {this, [this] { ++rewards; }};
        ads->ShowRewardedAd();
        Pass(1);
    }

    Ref<CAdsManager> ads;
    int rewards = 0;
};

TEST_F(AdvertisementTest, EachWatchedToTheEndPaysOnceInWhateverOrder) {
    // The reward may be reported before or after the closing, and both orders must pay once.
    for (const bool rewardsAfterClosing : {false, true}) {
        advertising.rewardsAfterClosing = rewardsAfterClosing;
        rewards = 0;
        Show(false);
        EXPECT_EQ(rewards, 0) << "closed early";
        Show(true);
        EXPECT_EQ(rewards, 1);
        Show(false);
        EXPECT_EQ(rewards, 1) << "an earlier one counts no more";
    }
    // Two were watched to the end, but the first is reported only once.
    EXPECT_EQ(std::ranges::count(attribution.Events(), "first_ad", &AnalyticsEvent::name), 1);
    Items().AddItem(DataId::AdSkip, 1);
    rewards = 0;
    ads->OnUserEarnedRewardAction = {this, [this] { ++rewards; }};
    ads->ShowRewardedAd();
    // The panel's answer is still false and no time passes, so the reward comes without a showing.
    EXPECT_EQ(rewards, 1) << "at once";
}

}  // namespace lamp
