/*
 * Plays the game through its own screens and checks how far a player gets and what he finds again
 * after time away. Hand acts, Pass moves the game on by a quarter of a second, and the tests read
 * stage, level, gold and quest from the game's own records. An absence is a jump of the wall
 * clock, either between an end and a new start or together with PauseForSleep.
 */
#include <limits>

#include "engine/Input.h"
#include "engine/Pace.h"
#include "engine/base/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/program/Hand.h"
#include "support/GameTest.h"

namespace lamp {
namespace {

struct WholeRoadTest : GameTest {
    // The condition is asked before each step and once more at the end, so running out of time
    // still gives true if the last step reached it.
    template <class Reached>
    bool PlayUntil(Reached isReached, double seconds) {
        for (double played = 0; played < seconds && !isReached(); played += 0.25) {
            hand.Act();
            Pass(0.25);
        }
        return isReached();
    }
    static bool IsInBattle() { return static_cast<bool>(InGameSceneManager::Instance()); }
    static int Stage() { return UserStageData()->MaxStage; }
    static int Level() { return UserProfileData()->Level; }
    static double Gold() { return Items().GetItemCount(Items().GetItemData(DataId::Gold)); }
    // As when the window is closed, and the game opened again some time later.
    void StartAgain(int64_t later) {
        // The clock jumps after the old run has ended and before the new one starts, so that the
        // new start meets the whole absence at once.
        mainLoop.Quit();
        backend.Shutdown();
        mainLoop.EndAll();
        clock.SkipWallTime(later);
        Start();
    }

    Hand hand;
};

// The button that a player sees under that name and can press.
static Ref<Button> Seen(const char* name) {
    for (const Canvas* canvas : Canvas::All())
        for (const Ref<Button>& button : canvas->Object().AllBelow<Button>())
            if (canvas->visible && button->interactable && button->Object().Name() == name) return button;
    return {};
}

TEST_F(WholeRoadTest, ANewPlayerBeatsABossAndFindsEverythingAgain) {
    ASSERT_TRUE(PlayUntil([] { return IsInBattle() && Stage() > 1; }, 120))
        << "the first boss within two minutes";
    EXPECT_GT(Level(), 1);
    EXPECT_GT(Gold(), 0);
    const int stage = Stage(), level = Level();
    const double gold = Gold();
    StartAgain(8 * 3600);
    ASSERT_FALSE(IsInBattle());
    ASSERT_TRUE(PlayUntil(IsInBattle, 20));
    EXPECT_EQ(Stage(), stage);
    // The hand plays on until the battle opens, so the level may already have risen above the old
    // one.
    EXPECT_GE(Level(), level);
    Pass(1);
    EXPECT_GT(Gold(), 2 * gold) << "the night has paid";
    const Ref<Button> receive = Seen("receiveButton");
    ASSERT_TRUE(receive) << "and says so";
    input.Tap(&receive->Object());
    Pass(1);
    EXPECT_FALSE(Seen("receiveButton"));
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CBasicPopup>("UIRewardPopup")->Object().IsShown());

    input.Back();
    Pass(1);
    pace.PauseForSleep();
    // The hour lies between two calls of PauseForSleep, so the second finds the clock far ahead of
    // the first.
    clock.SkipWallTime(3600);
    pace.PauseForSleep();
    Pass(1);
    EXPECT_TRUE(Seen("receiveButton")) << "an hour that the machine slept through is one away";
}

// Elsewhere the clock is driven by hand. In a window the backend and the charts have threads of their own.
TEST_F(WholeRoadTest, TheGameStartsOnTheMachinesOwnClock) {
    clock = {};
    StartAgain(0);
    const DateTime end = clock.UtcNow().Plus(300);
    // PlayUntil counts a quarter of a second for each step, however long it really took. The limit
    // of 300 real seconds therefore stands in the condition, and the other one is endless.
    PlayUntil([&] { return IsInBattle() || clock.UtcNow() > end; }, std::numeric_limits<double>::infinity());
    EXPECT_TRUE(IsInBattle());
}

// By taps alone, and without a quest that keeps him waiting: an hour at first, then ten minutes three times a
// day.
TEST_F(WholeRoadTest, TheGuideLeadsANewPlayerThroughTheWholeGame) {
    constexpr int lastOfTheFirstSteps = 52;
    constexpr double session = 600, twoDays = 6 * session;
    const auto quest = [] {
        const InGameQuestDataPtr& current = Quests().curGuideQuest;
        if (!current) return 0;
        // A quest whose reward has been taken while it is still the current one counts as the end
        // of the guide: the largest int ends both loops.
        return current->userQuestDetailData->IsReceivedReward ? std::numeric_limits<int>::max()
                                                              : current->questBaseData->Quest_Id;
    };
    double played = 0, breakAt = 3600;
    for (int reached = 0; reached < std::numeric_limits<int>::max(); reached = quest()) {
        const double before = played;
        while (quest() <= reached) {
            ASSERT_LT(played - before, twoDays) << "stuck at quest " << reached;
            hand.Act();
            Pass(0.25);
            played += 0.25;
            if (played < breakAt) continue;
            EXPECT_GT(quest(), lastOfTheFirstSteps) << "after an hour";
            breakAt += session;
            clock.SkipWallTime(8 * 3600);
            pace.PauseForSleep();
        }
    }
    // All quests together may take 7 * 3600 = 25200 played seconds: the first hour and 36 sessions
    // of ten minutes, which is twelve days at three a day.
    EXPECT_LT(played, 7 * twoDays);
}

}  // namespace
}  // namespace lamp
