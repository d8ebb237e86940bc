/*
 * Plays through the passes and the blessings in a running battle, mostly by taps at the places
 * where the widgets appear. The fixture opens the menu, enters the battle and clears the field, so
 * that the tests begin with a quiet screen. Progress is added through the pass manager, and the
 * outcome is read from the jewels owned, the red dots and the popups that are open.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/ui/Controls.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/store/CPassManager.h"
#include "lampwright/store/InGamePassManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/store/CUIInGameAdBuffPopup.h"
#include "lampwright/ui/store/CUIInGamePassPopup.h"
#include "services/StandInPanel.h"

namespace lamp {

struct PassScreenTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        UserQuestData()->CreateGuideQuest(50, 0, false);  // the menu is open
        EnterBattle();
        ClearField();
    }
    void TearDown() override {
        // The answer is static and would otherwise still be given in later tests.
        StandInPanel::answerOfTest.reset();
        BattleTest::TearDown();
    }
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        // Taps the centre of the widget on the screen, not the widget itself, so it has to be laid
        // out and reachable there. The pause lets the popup or reward that follows appear.
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.5);
    }
    template <class Popup>
    static Ref<Popup> Opened() {
        return Popups()->GetOpenedPopupByName<Popup>();
    }
    static InGamePanel& Screen() { return *UIInGameManager::Instance()->InGamePanel; }
    static double Jewels() { return Items().GetItemCount(Items().GetItemData(DataId::Jewel)); }
};

TEST_F(PassScreenTest, RewardsAreTakenByTapsAndThePremiumOnesAfterItWasBought) {
    const auto menu = Screen().inGameExpandMenuPanel;
    const int hunt = static_cast<int>(PassType::DailyKillMonster);
    // Adds exactly the amount that completes the current step, so one free reward and its red dot
    // are waiting.
    Passes().CheckAndAddPassProcess(hunt, Passes().GetInGamePassData(hunt)->PassData->Complete_Value);
    EXPECT_TRUE(menu->expandButton->Get<UIInGameExpandButton>()->redDot->Object().IsActive());
    Tap(menu->expandButton);
    Tap(menu->ButtonOf(MenuId::Pass));
    const auto popup = Opened<CUIInGamePassPopup>();
    ASSERT_TRUE(popup);
    EXPECT_TRUE(popup->menuButtons[1]->uiRedDot->Object().IsActive());
    Tap(popup->menuButtons[1]);

    auto& panel = *popup->passPanel;
    const double before = Jewels();
    // The step is complete, but its premium side is not yet bought, so the tap gives nothing.
    Tap(panel.uiInGamePassCardList[0]->premiumRewardItemCard);
    EXPECT_EQ(Jewels(), before);
    Tap(panel.uiInGamePassCardList[2]->freeRewardItemCard);
    EXPECT_EQ(Jewels(), before + 100) << "any card takes what waits";
    ASSERT_TRUE(Opened<CUIRewardPopup>());
    Popups()->ClosePopup("UIRewardPopup");
    Pass(0.5);
    EXPECT_FALSE(popup->menuButtons[1]->uiRedDot->Object().IsActive());

    Tap(panel.purchaseButton);
    EXPECT_FALSE(panel.purchaseButton->Object().IsActive());
    EXPECT_FALSE(Opened<CUIRewardPopup>()) << "a right is no reward";
    Tap(panel.uiInGamePassCardList[0]->premiumRewardItemCard);
    // The free reward gave 100 and the premium one 500, which makes 600 since the start.
    EXPECT_EQ(Jewels(), before + 600);

    const auto& steps = Passes().GetInGamePassData(hunt)->PassDataList;
    // One round more than there are steps, so the pass is surely at its end. Progress added after
    // that must leave the text as it is.
    for (size_t i = 0; i <= steps.size(); ++i) Passes().CheckAndAddPassProcess(hunt, 1e6);
    popup->Refresh();
    const std::string whole = panel.processText->text;
    Passes().CheckAndAddPassProcess(hunt, 1e6);
    popup->Refresh();
    EXPECT_EQ(panel.processText->text, whole) << "there is nothing after the last step";
}

TEST_F(PassScreenTest, ABlessingIsFreeOnceAndThenForAnAdvertisement) {
    StandInPanel::answerOfTest = true;
    const auto strip = Screen().inGameAdBuffPanel->arrUIInGameBuffButtons;
    EXPECT_EQ(strip[0]->timeText->text, "");
    Tap(strip[0]);
    const auto popup = Opened<CUIInGameAdBuffPopup>();
    ASSERT_TRUE(popup);
    const auto buffs = InGameBuffManager::Instance();
    // One tap lights each of the three blessings, and the fourth appears with no tap of its own.
    for (int blessing = 0; blessing < 3; ++blessing) Tap(popup->uiInGameAdBuffCards[blessing]->lightButton);
    ASSERT_TRUE(buffs->FindAdBuff(4)) << "it joins the three";
    EXPECT_NE(strip[0]->timeText->text, "");
    // The time left is noted first, because the second tap has to add to it. Merely starting the
    // blessing afresh would not bring it 1700 seconds above this.
    const float once = buffs->FindAdBuff(1)->RemainBuffTime();
    Tap(popup->uiInGameAdBuffCards[0]->lightButton);
    EXPECT_GT(buffs->FindAdBuff(1)->RemainBuffTime(), once + 1700);
    // Owning this item makes both the offer to buy it and the button of a lit blessing disappear.
    Items().AddItem(DataId::AdSkip, 1);
    Pass(0.1);
    EXPECT_FALSE(popup->adSkipPurchaseButton->Object().IsActive());
    EXPECT_FALSE(popup->uiInGameAdBuffCards[0]->lightButton->Object().IsActive());
}

TEST_F(PassScreenTest, AnotherPassOfATabBeginsAtItsFirstStep) {
    constexpr int levels = 2;
    const auto popup = Open<CUIInGamePassPopup>();
    popup->OnClickMenuButtons(levels);
    Pass(0.1);
    const Ref<ScrollView> steps = popup->passPanel->track->GetBelow<ScrollView>();
    steps->Wheel(-5);
    // Makes sure that the track has really been scrolled; otherwise the zero below would prove
    // nothing.
    ASSERT_LT(steps->content->anchoredPosition.x, 0);
    popup->passPanel->OnClickMenuButtons(1);
    EXPECT_EQ(steps->content->anchoredPosition.x, 0);
}

TEST_F(PassScreenTest, TheBattleSceneTellsOnceThatItsPassesAreReadyAndOfEachSetUp) {
    EXPECT_TRUE(InGamePassManager::Instance()->Initialized());
    struct {
        int ready = 0, changed = 0;
        void HandleReady() { ++ready; }
        void HandleChange() { ++changed; }
    } screen;
    const auto passes = Battle().Object().Add<InGamePassManager>();  // as in a new scene
    // The struct has no name, so its methods are reached through decltype.
    passes->OnInitialized.Add(&screen, &decltype(screen)::HandleReady);
    passes->OnChangePass.Add(&screen, &decltype(screen)::HandleChange);
    // Setup runs twice: readiness is told the first time only, the change both times.
    for (int i = 0; i < 2; ++i) passes->Setup();
    EXPECT_EQ(screen.ready, 1);
    EXPECT_EQ(screen.changed, 2);
}

}  // namespace lamp
