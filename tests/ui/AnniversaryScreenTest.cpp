/*
 * Plays through the tabs of the anniversary popup by tapping its widgets and then looks at item
 * counts, red dots and the reward popup. SetUp opens the popup from its button on the main screen;
 * Tab switches to a panel, Tap presses a widget and lets half a second pass, and TakeReward tells
 * whether a reward was shown and clears it away. The tests share no state with each other, but
 * within one test the order matters, because each tap builds on what the earlier ones have
 * received or spent.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/features/events/CAnniversaryEventManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/events/CUIInGameAnniversaryEventPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

// A guest of the birthday, from the main screen on, by taps alone.
struct AnniversaryScreenTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        ClearField();
        const auto& door = UIInGameManager::Instance()->InGamePanel->inGameEventPanel;
        Tap(door->inGameAnniversaryEventButton->button);
        popup = Popups()->GetOpenedPopupByName<CUIInGameAnniversaryEventPopup>();
        // A fatal failure in SetUp keeps the test body from running, so the tests use the popup
        // without checking it again.
        ASSERT_TRUE(popup);
    }
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        // A hidden widget fails the test, but the assertion leaves only this helper and the steps
        // after it still run.
        ASSERT_TRUE(widget->Object().IsActive());
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.5);
    }
    template <class Panel>
    Ref<Panel> Tab(int tab) {
        Tap(popup->menuButtons[tab]);
        return popup->CurOpenedPanel.As<Panel>();
    }
    bool HasRedDot(int tab) const { return popup->menuButtons[tab]->uiRedDot->Object().IsActive(); }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    static bool TakeReward() {
        // Whether it is open has to be read before it is closed. Closing it each time means the
        // next call reports a new reward and not the previous one.
        const bool isShown = Popups()->isOpened("UIRewardPopup");
        Popups()->ClosePopup("UIRewardPopup");
        Pass(0.5);
        return isShown;
    }

    Ref<CUIInGameAnniversaryEventPopup> popup;
};

TEST_F(AnniversaryScreenTest, EachCandleDrawsAGiftUntilTheTableIsLaidAgain) {
    const auto board = Tab<CUIInGameAnniversaryEventPopup_EventPanel>(0);
    Tap(board->summonButton);
    EXPECT_FALSE(TakeReward()) << "without a candle";
    const size_t gifts = board->anniversaryEventCards.size();
    // One candle more than there are gifts: after a full round exactly one is left, which pays for
    // the draw after the reset. With that one gone, the red dot is out too.
    Items().AddItem(DataId::Spring, static_cast<double>(gifts) + 1);
    for (size_t i = 0; i < gifts; ++i) {
        Tap(board->summonButton);
        EXPECT_TRUE(TakeReward()) << i;
    }
    EXPECT_EQ(Count(DataId::Spring), 1);
    EXPECT_TRUE(CAnniversaryEventManager::IsAllDrawn());
    Tap(board->resetButton);
    Tap(board->summonButton);
    EXPECT_TRUE(TakeReward());
    EXPECT_FALSE(HasRedDot(0));
}

TEST_F(AnniversaryScreenTest, WhatWaitsIsTakenOnce) {
    const auto days = Tab<CUIInGameAnniversaryEventPopup_AttendancePanel>(1);
    EXPECT_TRUE(HasRedDot(1));
    Tap(days->attendanceCardList[1]->Button());
    EXPECT_FALSE(TakeReward()) << "tomorrow's";
    Tap(days->attendanceCardList[0]->Button());
    EXPECT_TRUE(TakeReward());
    EXPECT_FALSE(HasRedDot(1));
    // The same card a second time gives nothing, so having received it is remembered beyond the
    // closing of the reward popup.
    Tap(days->attendanceCardList[0]->Button());
    EXPECT_FALSE(TakeReward());

    const auto costume = Tab<CUIInGameAnniversaryEventPopup_CostumePanel>(4);
    EXPECT_TRUE(HasRedDot(4));
    Tap(costume->receiveButton);
    EXPECT_TRUE(TakeReward());
    EXPECT_FALSE(HasRedDot(4));
    EXPECT_FALSE(costume->receiveButton->Object().IsActive());
}

TEST_F(AnniversaryScreenTest, AMissionLeadsToItsWorkAndPaysInCandles) {
    const auto missions = Tab<CUIInGameAnniversaryEventPopup_MissionPanel>(2);
    CAnniversaryEventManager& party = *CAnniversaryEventManager::Instance();
    const CEventMissionData& row = *party.inGameEventMissionDataList[0].eventMissionData;
    // Reporting the full Progress_Value at once completes the first mission, so its reward is
    // ready without any play.
    party.CheckAndAddQuest(row.Progress_Type, row.Progress_Id, row.Progress_Value);
    EXPECT_TRUE(HasRedDot(2));
    Tap(missions->uiInGameEventMissionCardList[0]->receiveButton);
    EXPECT_TRUE(TakeReward());
    // The player had no candles before, so the whole count comes from this mission.
    EXPECT_EQ(Count(DataId::Spring), row.Reward_Values[0]);
    EXPECT_FALSE(HasRedDot(2));
    // The second mission is still unfinished, so its card offers the way to the work instead: this
    // popup closes and the summon popup opens.
    Tap(missions->uiInGameEventMissionCardList[1]->shortCutButton);
    EXPECT_FALSE(popup->isOpened());
    EXPECT_TRUE(Popups()->isOpened("UIInGameSummonPopup"));
}

TEST_F(AnniversaryScreenTest, ThePassPaysOnBothTracksOnceItIsBought) {
    const auto pass = Tab<CUIInGameAnniversaryEventPopup_PassPanel>(3);
    // Before the pass is bought, the premium track of the first day pays nothing and only the free
    // one does. Receiving all then finds nothing left.
    Tap(pass->cards[0]->premiumRewardCard);
    EXPECT_FALSE(TakeReward());
    Tap(pass->cards[0]->freeRewardCard);
    EXPECT_TRUE(TakeReward());
    EXPECT_FALSE(HasRedDot(3));
    Tap(pass->receiveAllButton);
    EXPECT_FALSE(TakeReward());

    Tap(pass->purchaseButton);
    EXPECT_FALSE(pass->purchaseButton->Object().IsActive());
    EXPECT_TRUE(HasRedDot(3)) << "the other track of the first day";
    Items().AddItem(DataId::Jewel, 1e6);
    // Taken after the jewels are added and before the day is opened, so the comparison below sees
    // only the price of opening it.
    const double jewels = Count(DataId::Jewel);
    Tap(pass->cards[1]->openButton);
    EXPECT_EQ(CAnniversaryEventManager::PassIdx(), 2);
    EXPECT_LT(Count(DataId::Jewel), jewels);
    // This collects what is still open, including the premium reward of the first day, which the
    // purchase made available; the red dot goes out afterwards.
    Tap(pass->receiveAllButton);
    EXPECT_TRUE(TakeReward());
    EXPECT_FALSE(HasRedDot(3));
}

TEST_F(AnniversaryScreenTest, ADayThatTheEndOfTheEventKeepsShutCostsNothing) {
    const auto pass = Tab<CUIInGameAnniversaryEventPopup_PassPanel>(3);
    // With a million jewels at hand, a refusal cannot come from a lack of money.
    Items().AddItem(DataId::Jewel, 1e6);
    const double jewels = Count(DataId::Jewel);
    // The server's time is moved just past the end of the event while the panel is still open. The
    // handler is then called directly, and neither the pass index nor the jewels may change.
    ServerClock().RefreshTimestamp(CAnniversaryEventManager::Instance()->curEventData->EndTime.Plus(1));
    pass->OnClickOpenNextButton();
    EXPECT_EQ(CAnniversaryEventManager::PassIdx(), 1);
    EXPECT_EQ(Count(DataId::Jewel), jewels);
}

TEST_F(AnniversaryScreenTest, ItCanBeClosedWithTheEvent) {
    CUIInGameAnniversaryEventPopup::CheckOpenedPopupAndShowAnniversaryEventPopup();
    EXPECT_TRUE(popup->isOpened());
    // The same call that left the popup open a moment ago closes it once there is no current
    // event.
    CAnniversaryEventManager::Instance()->curEventData = nullptr;
    CUIInGameAnniversaryEventPopup::CheckOpenedPopupAndShowAnniversaryEventPopup();
    EXPECT_FALSE(popup->isOpened());
}

TEST_F(AnniversaryScreenTest, PackagesAreSold) {
    const auto shop = Tab<CUIInGameAnniversaryEventPopup_PackagePanel>(5);
    const auto cards = shop->shopCards;
    // The id is noted before the purchase, because the same card shows another package afterwards.
    const int free = cards[0]->shopItemData->Data_Id;
    Tap(cards[0]->purchaseButton);
    EXPECT_TRUE(TakeReward());
    EXPECT_EQ(Count(DataId::Spring), 1);
    EXPECT_NE(cards[0]->shopItemData->Data_Id, free) << "it is bought out and stands last";
}

}  // namespace lamp
