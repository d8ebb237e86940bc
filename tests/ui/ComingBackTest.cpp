/*
 * Brings a player back after an absence or on a new day and takes what waits for him: attendance
 * days, pay for the time away, missions, gifts and boxes. Each test sets the records or clocks as
 * they would be, has the managers read them again, and then claims through the windows, mostly by
 * taps. Afterwards it compares item counts, records and red dots, often with a second claim that
 * must give nothing. The order matters throughout: a record changed after its manager has been set
 * up is not what the window shows.
 */
#include <algorithm>
#include <functional>
#include <map>

#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/ui/Controls.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserGiftData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/features/events/InGameGiftManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/DataKind.h"
#include "lampwright/ui/events/CUIInGameAttendancePopup.h"
#include "lampwright/ui/events/CUIInGameGiftPopup.h"
#include "lampwright/ui/events/CUIInGameMissionPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/CUIInGameOfflineRewardPopup.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/social/CUIInGameCouponPopup.h"
#include "lampwright/ui/store/CUIInGameShopPopup.h"

namespace lamp {

// What waits for a player who comes back, taken by taps from the main screen.
struct ComingBackTest : BattleTest {
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.5);
    }
    // Takes the player's own way, by unfolding the menu and tapping the entry. It gives back
    // nothing if the window did not open, so callers check the result before using it.
    template <class Popup>
    static Ref<Popup> OpenFromMenu(MenuId entry) {
        const auto menu = UIInGameManager::Instance()->InGamePanel->inGameExpandMenuPanel;
        Tap(menu->expandButton);
        Tap(menu->ButtonOf(entry));
        return Popups()->GetOpenedPopupByName<Popup>();
    }
    static int64_t Yesterday() { return ServerClock().GetCurrentTimeStamp() - 24 * 3600; }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
};

TEST_F(ComingBackTest, MissedDaysOfTheBoardAreTakenTogetherAndOnce) {
    ClearField();
    CUserAttendanceData& record = *UserAttendanceData();
    // Five days have been reached and two taken, so the cards with index 2, 3 and 4 wait. Card 5
    // belongs to tomorrow.
    record.DailyIdx = 5;
    record.ReceivedDailyIdx = 2;
    InGameAttendanceManager::Instance()->Setup();
    const auto popup = OpenFromMenu<CUIInGameAttendancePopup>(MenuId::Attendance);
    ASSERT_TRUE(popup);

    const auto& cards = popup->boardPanel->uiInGameAttendanceCards;
    // Added up by item, since two of the days may give the same one. The current counts are added
    // afterwards, which turns the sums into the totals expected at the end.
    std::map<int, double> expected;
    for (int day = 2; day < 5; ++day)
        expected[cards[day]->attendanceData->Reward_Ids] += cards[day]->attendanceData->Reward_Values;
    for (auto& [id, count] : expected) count += Count(id);
    Tap(cards[5]->Button());
    EXPECT_EQ(record.ReceivedDailyIdx, 2) << "tomorrow's";
    // Any waiting card takes all that wait: a tap on index 3 also brings days 2 and 4, and the
    // record goes from 2 to 5.
    Tap(cards[3]->Button());
    EXPECT_EQ(record.ReceivedDailyIdx, 5);
    for (const auto& [id, count] : expected) EXPECT_EQ(Count(id), count) << id;
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CUIRewardPopup>());
    EXPECT_FALSE(popup->menuButtons[0]->uiRedDot->Object().IsActive());
    // Claims again, past the buttons. The totals must stay as they are, which shows that the
    // record guards the rewards and not just the look of the cards.
    popup->boardPanel->OnClickReceiveAllButton();
    for (const auto& [id, count] : expected) EXPECT_EQ(Count(id), count) << "again " << id;
}

TEST_F(ComingBackTest, AnAbsenceIsPaidAsSoonAsTheBackendSaysHowLongItWas) {
    Road().MaxStage = 20;
    // Brings the game close to its ten-minute save: 590 seconds here and 20 after the return pass
    // the mark at 600. The save thus falls while the time is still unknown, and it must not make
    // the game forget the absence.
    Pass(590);
    mainLoop.Pause(true);
    clock.SkipWallTime(8 * 3600);
    // Refuses each request for the time until the faults are cleared. Without an answer the length
    // of the absence is not known, so nothing may be offered yet.
    backend.Faults().On("ServerTime", {.refuseWith = "503", .stays = true});
    mainLoop.Pause(false);
    Pass(20);  // with the save of every ten minutes
    EXPECT_FALSE(Popups()->isOpened("UIInGameOfflineRewardPopup"));
    backend.Faults().Clear();
    // With the twenty seconds before, this makes 26 since the return, enough for the try that is
    // due at 24.
    Pass(6);  // it asks every twelve seconds
    EXPECT_TRUE(Popups()->isOpened("UIInGameOfflineRewardPopup"));
}

TEST_F(ComingBackTest, AnAbsenceIsPaidOnceAlsoWhenTheBattleBeginsBeforeTheBackendSaysTheTime) {
    Road().MaxStage = 20;
    mainLoop.Pause(true);
    clock.SkipWallTime(8 * 3600);
    // Without "stays" the fault does not hold on as in the test before, so a later try gets its
    // answer.
    backend.Faults().On("ServerTime", {.refuseWith = "503"});
    mainLoop.Pause(false);
    EnterBattle();
    EXPECT_TRUE(Popups()->isOpened("UIInGameOfflineRewardPopup"));
    Popups()->CloseAllPopup();
    // Longer than the twelve seconds between two tries, so the time is asked for again. The
    // absence has been offered by then and must not be offered a second time.
    Pass(14);
    EXPECT_FALSE(Popups()->isOpened("UIInGameOfflineRewardPopup"));
}

TEST_F(ComingBackTest, WhoIsAwayAgainBeforeHeHasClaimedIsOfferedThreeTimesBoth) {
    Road().MaxStage = 20;
    ClearField();
    const double before = Count(DataId::Gold);
    // Two absences, of eight hours and of one, with no claim between them. The second must add to
    // the first and not replace it.
    for (const int hours : {8, 1}) {
        mainLoop.Pause(true);
        clock.SkipWallTime(hours * 3600);
        mainLoop.Pause(false);
        Pass(0.5);
    }
    // The gold of both absences is already in the player's hands before he answers the offer.
    const double gathered = Count(DataId::Gold) - before;
    EXPECT_GT(gathered, 0);
    // Called directly, as if an advertisement had been watched to its end. It adds twice what was
    // gathered, so that three times the amount is there in all, counted over both absences.
    Popups()->GetOpenedPopupByName<CUIInGameOfflineRewardPopup>()->HandleRewardedAd();
    EXPECT_DOUBLE_EQ(Count(DataId::Gold) - before, 3 * gathered);
}

TEST_F(ComingBackTest, ANewDayShowsWhatItBringsOneAfterTheOther) {
    EXPECT_FALSE(Popups()->IsOpenPopup()) << "the first visit belongs to the road";
    // Sets both reset times back by a day, for the profile and for the events, so that each of
    // them finds a new day.
    const auto beginDay = [] {
        for (int64_t* last : {&UserProfileData()->LastResetTimestamp, &UserEventData()->LastResetTimestamp})
            *last = Yesterday();
    };
    beginDay();
    EnterBattle();
    // The day changes a second time before anything has been closed. Coming back from the pause
    // must not line up the same windows twice.
    beginDay();  // another one, while nobody is there
    mainLoop.Pause(true);
    mainLoop.Pause(false);
    Pass(0.5);
    // One window at a time: the next opens after the one before is closed. After these two nothing
    // may follow, although two days have begun.
    for (const char* shown : {"UIInGameAttendancePopup", "UIInGameSpecialEventPopup"}) {
        ASSERT_EQ(Popups()->OpenedPopupList.size(), 1u) << shown;
        EXPECT_TRUE(Popups()->isOpened(shown));
        Popups()->CloseAllPopup();
        Pass(0.5);
    }
    EXPECT_FALSE(Popups()->IsOpenPopup());
}

TEST_F(ComingBackTest, AnotherTabOfTheMissionsBeginsAtItsTop) {
    const auto popup = Open<CUIInGameMissionPopup>();
    Pass(0.5);
    const Ref<Rect> rows = popup->missionList->GetBelow<ScrollView>()->content;
    input.Press({800, 350});
    // Ten steps of 35 drag the list from 350 to 665. Time passes between them, so the finger has a
    // speed and the list glides on when it is released.
    for (float y = 350; y < 700; y += 35) {
        input.Move({800, y});
        Pass(0.02);
    }
    input.Release();  // it glides on
    Pass(0.1);
    EXPECT_GT(rows->anchoredPosition.y, 300);
    // Changing the tab has to stop the glide as well as go to the top. The tap waits half a
    // second, in which a list still moving would have left 0 again.
    Tap(popup->menuButtons[1]);
    EXPECT_EQ(rows->anchoredPosition.y, 0);
}

TEST_F(ComingBackTest, AMissionLeadsToItsWorkAndThenPays) {
    UserQuestData()->CreateGuideQuest(30, 0, false);  // the menu is open
    EnterBattle();
    ClearField();
    const auto popup = OpenFromMenu<CUIInGameMissionPopup>(MenuId::Mission);
    ASSERT_TRUE(popup);
    const auto& cards = popup->missionList->uiInGameMissionCardList;
    // Found by its kind of work and not by its place, so the order of the missions may change. The
    // reference to the card stays useful when the window is closed and opened again.
    const auto card = *std::ranges::find(cards, ProgressType::GearUpgrade, [](const auto& each) {
        return each->inGameMissionQuestData->questBaseData->Progress_Type;
    });
    const CQuestBaseData& mission = *card->inGameMissionQuestData->questBaseData;
    Tap(card->shortCutButton);
    EXPECT_TRUE(Popups()->isOpened("UIInGameEquipmentPopup"));
    EXPECT_FALSE(Popups()->isOpened("UIInGameMissionPopup"));
    Popups()->CloseAllPopup();
    Pass(0.5);

    const auto entry =
        UIInGameManager::Instance()->InGamePanel->inGameExpandMenuPanel->ButtonOf(MenuId::Mission);
    EXPECT_FALSE(entry->redDot->Object().IsActive());
    // Reports the whole of the work at once instead of playing it. The red dot has to light up
    // while the mission window is closed.
    Quests().CheckAndAddQuest(mission.Progress_Type, mission.Progress_Id, mission.Progress_Value);
    EXPECT_TRUE(entry->redDot->Object().IsActive());
    // The menu is still unfolded from before, so its entry can be tapped directly.
    Tap(entry);
    const double before = Count(mission.Reward_Ids[0]);
    Tap(card->receiveButton);
    EXPECT_EQ(Count(mission.Reward_Ids[0]), before + mission.Reward_Values[0]);
    EXPECT_TRUE(Popups()->isOpened("UIRewardPopup"));
    EXPECT_FALSE(entry->redDot->Object().IsActive());

    EXPECT_TRUE(card->completePanel->Object().IsActive());
    // Makes the last reset a day old and runs the check for a new day. The mission must be open
    // again, which the card has to show without being set up anew here.
    UserProfileData()->LastResetTimestamp = Yesterday();
    Battle().CheckRechargeAndResetItems();
    EXPECT_FALSE(card->completePanel->Object().IsActive()) << "a new day";
}

TEST_F(ComingBackTest, GiftsAreTakenOneByOneAndThoseOfAPaymentTogether) {
    ClearField();
    const auto popup = OpenFromMenu<CUIInGameGiftPopup>(MenuId::Gift);
    ASSERT_TRUE(popup);
    const auto keepsakes = popup->panels[0].As<CUIInGameGiftPopup_CommemorativePanel>();
    const auto& first = keepsakes->uiInGameCommemorativeGiftCards[0];
    const int reward = first->giftData->Reward_Ids[0];
    const double before = Count(reward);
    Tap(first->receiveButton);
    EXPECT_EQ(Count(reward), before + first->giftData->Reward_Values[0]);
    EXPECT_TRUE(first->receivedPanel->Object().IsActive());
    Popups()->ClosePopup("UIRewardPopup");
    Pass(0.5);

    Tap(popup->menuButtons[1]);
    const auto days = popup->panels[1].As<CUIInGameGiftPopup_FirstPaymentPanel>();
    EXPECT_TRUE(days->lockPanel->Object().IsActive());
    // Owning something that is sold for real money stands in for a payment. The gift manager then
    // has to count its days again, and the window to be set up again, before the cards can be
    // taken.
    Items().AddItem(*std::ranges::find(ShopItemDataList(), PriceType::Cash, &CShopItemData::Price_Type), 1);
    InGameGiftManager::Instance()->RefreshFirstPaymentIdx();
    popup->Setup();
    Tap(days->arrUIInGameFirstPaymentCards[2]->receiveButton);
    EXPECT_EQ(UserGiftData()->ReceiveFirstPaymentIdx, 0) << "tomorrow's";
    // Days 0 and 1 wait and are taken together by one tap, so the record goes from 0 to 2. The
    // card with index 2, tapped before, gave nothing.
    Tap(days->arrUIInGameFirstPaymentCards[0]->receiveButton);
    EXPECT_EQ(UserGiftData()->ReceiveFirstPaymentIdx, 2);
}

TEST_F(ComingBackTest, WhateverGivesABoxShowsWhatWasInIt) {
    ClearField();
    const auto hasBox = [](const CQuestBaseData* quest) { return KindOf(quest->Reward_Ids[0]); };
    const auto& guide = GuideQuestDataList();
    // Looks for a guide quest whose first reward is a box and gives it to the player with its work
    // already done, so that it can be claimed at once.
    const CQuestBaseData& quest = **std::ranges::find(guide, DataKind::RandomBox, hasBox);
    UserQuestData()->CreateGuideQuest(quest.Quest_Id, quest.Progress_Value, false);
    Quests().Setup();
    CUserAttendanceData& days = *UserAttendanceData();
    // One day of the newcomers' board waits here, the one with index 1. It is claimed below on tab
    // 1.
    days.NewbieIdx = 2;
    days.ReceivedNewbieIdx = 1;
    InGameAttendanceManager::Instance()->Setup();
    Items().AddItem(*std::ranges::find(ShopItemDataList(), PriceType::Cash, &CShopItemData::Price_Type), 1);
    InGameGiftManager::Instance()->RefreshFirstPaymentIdx();

    // Four different ways to a reward, each written as a function that opens its own window and
    // claims. A new source of boxes can be added as one more pair, and the loop below checks it in
    // the same way.
    const std::pair<const char*, std::function<void()>> claims[]{
        {"guide",
         [] {
             const auto screen = UIInGameManager::Instance()->InGamePanel;
             screen->guideQuestPanel->Setup();
             screen->OnClickGuideQuestButton();
         }},
        {"coupon",
         [] {
             const auto popup = Open<CUIInGameCouponPopup>();
             popup->inputField->SetText("FIRSTLIGHT");
             popup->OnClickConfirmButton();
         }},
        {"check-in",
         [] {
             const auto popup = Open<CUIInGameAttendancePopup>();
             popup->OnClickMenuButtons(1);
             popup->boardPanel->OnClickReceiveAllButton();
         }},
        {"first purchase", [] {
             const auto popup = Open<CUIInGameGiftPopup>();
             popup->OnClickMenuButtons(1);
             Tap(popup->panels[1].As<CUIInGameGiftPopup_FirstPaymentPanel>()->receiveAllButton);
         }}};
    for (const auto& [name, claim] : claims) {
        claim();
        Pass(2);
        const auto popup = Popups()->GetOpenedPopupByName<CUIRewardPopup>();
        ASSERT_TRUE(popup) << name;
        bool showsGear = false;
        for (const auto& card : popup->uiRewardCardList) {
            // The window keeps cards it does not need at the moment. Hidden ones do not belong to
            // this reward and are passed over.
            if (!card->Object().IsActive()) continue;
            const DataKind kind = KindOf(card->RewardDataBase()->itemData->Data_Id);
            // The box itself must not be shown, but what came out of it. At least one weapon or
            // piece of armor among the cards proves that it was opened.
            EXPECT_NE(kind, DataKind::RandomBox) << name;
            showsGear |= kind == DataKind::Weapon || kind == DataKind::Armor;
        }
        EXPECT_TRUE(showsGear) << name;
        Popups()->CloseAllPopup();
        Pass(0.5);
    }
}

TEST_F(ComingBackTest, WhoGoesShoppingFromTheGiftsComesBackToThem) {
    ClearField();
    const auto gifts = OpenFromMenu<CUIInGameGiftPopup>(MenuId::Gift);
    Tap(gifts->menuButtons[1]);
    const auto days = gifts->panels[1].As<CUIInGameGiftPopup_FirstPaymentPanel>();
    // Going to the shop closes the gifts, and closing the shop has to bring them back. The test
    // keeps its references to the gift window and panel through all of this.
    Tap(days->shopButton);
    EXPECT_FALSE(gifts->isOpened());
    const auto shop = Popups()->GetOpenedPopupByName<CUIInGameShopPopup>();
    ASSERT_TRUE(shop);
    const auto& packages = shop->packageItemPanel->shopCards;
    // Buys the first package sold for real money, by its button in the shop. Unlike in the tests
    // above, nobody refreshes the gift manager here, so the purchase itself has to unlock the
    // days.
    Tap((*std::ranges::find(packages, PriceType::Cash, [](const auto& card) {
            return card->shopItemData->Price_Type;
        }))->purchaseButton);
    // The reward of the purchase lies over the shop, whose closing button could not be tapped
    // before this window is gone.
    Popups()->ClosePopup("UIRewardPopup");
    Pass(0.5);
    Tap(shop->closeButton);
    EXPECT_FALSE(shop->isOpened());
    ASSERT_TRUE(gifts->isOpened());
    EXPECT_FALSE(days->lockPanel->Object().IsActive());
    Tap(days->arrUIInGameFirstPaymentCards[0]->receiveButton);
    EXPECT_TRUE(Popups()->isOpened("UIRewardPopup"));
}

}  // namespace lamp
