/*
 * Tests the events that pay for goals in lasting progress: the stage, the grade and the combat
 * power. Goals are reached by writing to the records, then collected either from the event manager
 * or by tapping through the menu and the popup. The last test checks the hours of an event row by
 * itself, without the manager.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/ui/events/CUIInGameEventPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

struct StandingEventsTest : BattleTest {
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        // The tap goes to the centre of the widget as it stands in the world, so the widget has to
        // be in view. Half a second is then played for the interface to follow.
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.5);
    }
    static double Jewels() { return Items().GetItemCount(Items().GetItemData(DataId::Jewel)); }
    static Ref<InGameEventManager> Events() { return InGameEventManager::Instance(); }
};

TEST_F(StandingEventsTest, EachEventPaysAllThatIsReachedOnce) {
    const struct {
        EventType event;
        // Writes the goal into the record that the event reads, without playing for it.
        void (*reach)(double goal);
    } cases[] = {
        {EventType::Stage, [](double goal) { Road().MaxStage = static_cast<int>(goal); }},
        {EventType::CharGrade,
         [](double goal) { UserProfileData()->SetCharGradeLevel(static_cast<int>(goal), 0); }},
        {EventType::DPS, [](double goal) { UserRankingData()->CombatPower = goal; }},
    };
    for (const auto& [event, reach] : cases) {
        SCOPED_TRACE(static_cast<int>(event));
        const auto goals = Events()->GoalsOf(event);
        ASSERT_GT(goals.size(), 3u);
        EXPECT_FALSE(Events()->CanReceiveEventReward(event));
        EXPECT_TRUE(Events()->ReceiveAllReward(event).empty());
        // Reaching the third goal makes the first two due as well, so the goals must come in
        // rising order.
        reach(goals[2].goal->Goal);
        EXPECT_TRUE(Events()->CanReceiveEventReward(event));
        double due = 0;
        for (int i = 0; i < 3; ++i) due += goals[i].goal->Reward_Values[0];
        const double before = Jewels();
        const auto rewards = Events()->ReceiveAllReward(event);
        // The three payments arrive as one entry: 100, 200 and 300 would make 600.
        EXPECT_EQ(rewards.at(0).Count, due);
        EXPECT_EQ(Jewels(), before + due);
        EXPECT_TRUE(Events()->ReceiveAllReward(event).empty()) << "a second time";
        // Asks about all events at once, so nothing may be left over from the cases before.
        EXPECT_FALSE(Events()->CanReceiveEventReward());
        // The record keeps the number of the highest goal paid, not a mark for each.
        EXPECT_EQ(UserEventData()->GetEventReceivedIdx(FindEvent(event)), goals[2].number);
    }
}

TEST_F(StandingEventsTest, AStageReachedInPlayIsTakenFromTheMenu) {
    ClearField();
    const auto menu = UIInGameManager::Instance()->InGamePanel->inGameExpandMenuPanel;
    // The menu has to be unfolded before its entries can be tapped.
    Tap(menu->expandButton);
    const auto entry = menu->ButtonOf(MenuId::Event);
    EXPECT_FALSE(entry->redDot->Object().IsActive());
    Road().MaxStage = static_cast<int>(Events()->GoalsOf(EventType::Stage)[0].goal->Goal);
    // Writing the record tells nobody. The event is raised by hand, with the new stage, so that
    // the red dot is brought up to date.
    Map().OnAddStage.Raise(Charts().GetStageData(Road().MaxStage));
    EXPECT_TRUE(entry->redDot->Object().IsActive());
    Tap(entry);
    const auto popup = Popups()->GetOpenedPopupByName<CUIInGameEventPopup>();
    ASSERT_TRUE(popup);
    Tap(popup->menuButtons[1]);
    const double before = Jewels();
    Tap(popup->goalPanel->cards[0]->receiveButton);
    EXPECT_GT(Jewels(), before);
    EXPECT_TRUE(Popups()->isOpened("UIRewardPopup"));
    // One goal was reached and has been taken, so the dot on the button goes out.
    EXPECT_FALSE(popup->menuButtons[1]->uiRedDot->Object().IsActive());
}

TEST_F(StandingEventsTest, AnEventIsClosedBeforeItsFirstAndAfterItsLastSecond) {
    const DateTime now = ServerClock().GetCurrentDateTime();
    const struct {
        double begins, ends;  // seconds from now
        // The key of the message that explains why the event is closed; an empty one means that it
        // is open. A start at 0 is open already, and so is an end still one second away, while an
        // end one second ago is closed.
        const char* reason;
    } cases[] = {
        {7200, 9000, "Msg_EventReady"}, {2, 9000, "Msg_EventReady"}, {0, 9000, ""}, {-9000, 1, ""},
        {-9000, -1, "Msg_EventEnd"},
    };
    for (const auto& [begins, ends, reason] : cases) {
        CEventData event;
        event.StartTime = now.Plus(begins);
        event.EndTime = now.Plus(ends);
        EXPECT_EQ(WhyClosed(event), *reason ? Localized(reason) : "") << begins << " " << ends;
        // The two functions have to agree: an event is on exactly when there is no reason for it
        // to be closed.
        EXPECT_EQ(IsOn(&event), !*reason);
    }
}

}  // namespace lamp
