/*
 * Sends the application through pauses, lost focus and a lost connection, and checks what it
 * stores in the settings, shows on the screen and sends to analytics. The clock, the backend and
 * the settings are shared, so the tests set them first and read the outcome from them afterwards.
 * A last test covers how a dictionary is turned into two lists and back.
 */
#include "lampwright/core/CAnalyticsManager.h"
#include "lampwright/core/SerializableDictionary.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/program/CApplicationManager.h"
#include "support/GameTest.h"

namespace lamp {

struct ApplicationTest : GameTest {
    void TearDown() override {
        // The recorded events outlive a single test and have to go with it.
        analytics.Reset();
        GameTest::TearDown();
    }
    static Ref<CApplicationManager> Application() { return Game().GetBelow<CApplicationManager>(); }
};

TEST_F(ApplicationTest, LeavingTheBattleIsStampedOnceAndReturningSetsTheClock) {
    mainLoop.Pause(true);
    mainLoop.Pause(false);
    EXPECT_FALSE(settings.Has("OFFLINE"));

    Pass(0.1);
    // The pause above left no stamp, because the game was not in battle yet.
    Game().gameType = GameType::InGame;
    UserProfileData()->inDate = "2026-03-05T00:00:00.000Z";
    mainLoop.Pause(true);
    EXPECT_EQ(settings.GetText("OFFLINE"), ToText(clock.UtcNow().UnixSeconds()));
    // With the stamp taken away, a loss of focus during the same pause would show if it wrote
    // another.
    settings.Remove("OFFLINE");
    mainLoop.Focus(false);
    EXPECT_FALSE(settings.Has("OFFLINE"));

    // An hour passes outside; the server clock has to catch up on return.
    clock.SkipWallTime(3600);
    mainLoop.Pause(false);
    mainLoop.Focus(true);
    Pass(0.1);
    EXPECT_EQ(ServerClock().GetCurrentTimeStamp(), clock.UtcNow().UnixSeconds());
    EXPECT_FALSE(settings.Has("OFFLINE"));
}

TEST_F(ApplicationTest, APauseIsStampedWhenTheBackendSaysTheTime) {
    // Without a time from the backend the pause still counts, but nothing is stamped.
    backend.Faults().On("ServerTime", {.refuseWith = "503"});
    Application()->Paused(true);
    EXPECT_TRUE(Application()->isPaused);
    EXPECT_FALSE(settings.Has("OFFLINE_REWARD"));
    Application()->Paused(false);
    EXPECT_FALSE(Application()->isPaused);
    backend.Faults().On("ServerTime", {.answerWith = Json{{"utcTime", "2026-03-05T01:02:03.456Z"}}});
    Application()->Paused(true);
    // The fraction of the second is dropped.
    EXPECT_EQ(settings.GetText("OFFLINE_REWARD"), "03/05/2026 01:02:03");
}

TEST_F(ApplicationTest, ALostConnectionShowsItsBanner) {
    EXPECT_FALSE(Application()->wifiObj->IsShown());
    backend.Faults().isCut = true;
    Pass(0.1);
    EXPECT_TRUE(Application()->wifiObj->IsShown());
}

TEST_F(ApplicationTest, EventsAreSentOnlyOnceAnalyticsCanBeUsed) {
    for (const bool isMissing : {false, true}) {
        analytics.Reset();
        analytics.isMissing = isMissing;
        // Makes the next Instance() a fresh one, whose first event comes before analytics is ready
        // and is lost.
        CAnalyticsManager::Instance()->Object().Destroy();
        CAnalyticsManager::Instance()->LogEvent("too early");
        Pass(0.1);
        CAnalyticsManager::Instance()->LogEvent("game_start");
        EXPECT_EQ(analytics.Events().size(), isMissing ? 0u : 1u);
    }
    // The round with analytics missing logs this one error.
    EXPECT_EQ(log.Errors(), 1);
    log.ForgetErrors();
}

TEST(SerializableDictionary, IsStoredAsTwoListsOfOneLength) {
    SerializableDictionary<std::string, int> ranks;
    ranks["b"] = 2;
    ranks["a"] = 1;
    ranks.OnBeforeSerialize();
    EXPECT_EQ(ranks.keys, (std::vector<std::string>{"b", "a"}));
    // Clear() leaves the two lists alone, so the entries can be rebuilt from them.
    ranks.Clear();
    ranks.OnAfterDeserialize();
    EXPECT_EQ(*ranks.Find("a"), 1);
    // A key without a value must be refused, not dropped.
    ranks.values.pop_back();
    EXPECT_THROW(ranks.OnAfterDeserialize(), std::length_error);
}

}  // namespace lamp
