/*
 * Follows letters and coupons from the local backend to the player's item counts. Letters are put
 * straight into the store, reach the post manager by a fetch or a notification, and become cards
 * in the mailbox popup, where taps claim them. Claims are checked on both sides: what the player
 * gained, and what the backend or the list still holds. One test cuts the process off after every
 * possible number of requests to see that nothing is paid twice or lost.
 */
#include "battle/EndingTest.h"
#include "engine/Input.h"
#include "lampwright/backend/CBackendNotificationManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/social/CUIInGameCouponPopup.h"
#include "lampwright/ui/social/CUIInGamePostPopup.h"
#include "services/local/Mailbox.h"

namespace lamp {

// What arrives by post, taken by taps from the main screen.
struct MailTest : EndingTest {
    static void Tap(const Component& widget) {
        input.Tap(widget.Get<Rect>()->InWorld().Centre());
        Pass(0.5);
    }
    // The post button sits in the folding menu, so the menu has to be unfolded first.
    static Ref<CUIInGamePostPopup> OpenMailbox() {
        const auto menu = UIInGameManager::Instance()->InGamePanel->inGameExpandMenuPanel;
        Tap(*menu->expandButton);
        Tap(*menu->ButtonOf(MenuId::Post));
        return Popups()->GetOpenedPopupByName<CUIInGamePostPopup>();
    }
    static bool IsPostWaiting() {
        const auto menu = UIInGameManager::Instance()->InGamePanel->inGameExpandMenuPanel;
        return menu->ButtonOf(MenuId::Post)->redDot->Object().IsActive();
    }
    // Writes the letter into the store for the player who is logged in, past the client, which
    // learns of it only by a fetch or a notification. Goods with the same id stay separate
    // entries.
    void Send(const char* title, std::vector<std::pair<int, int>> goods, PostKind kind = PostKind::Admin) {
        Json items = Json::array();
        for (const auto& [id, count] : goods)
            items.push_back({{"item", {{"Data_Id", id}}}, {"itemCount", count}});
        PutPost(*store, backend.Session().inDate, kind,
                {{"title", {{"en", title}}}, {"content", {{"en", ""}}}, {"items", items}});
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    static void CloseRewards() {
        ASSERT_TRUE(Popups()->GetOpenedPopupByName<CUIRewardPopup>());
        Popups()->ClosePopup("UIRewardPopup");
        Pass(0.5);
    }
};

TEST_F(MailTest, TheWelcomeIsTakenOnce) {
    ClearField();
    EXPECT_TRUE(IsPostWaiting());
    const double jewels = Count(DataId::Jewel);
    const auto popup = OpenMailbox();
    ASSERT_EQ(popup->postCount, 1);
    EXPECT_EQ(popup->inGamePostCardList[0]->titleText->text, "Welcome, Lampwright");
    // A letter lasts thirty days and a moment has already gone by, which leaves 29 days, 23 hours
    // and 59 minutes.
    EXPECT_EQ(popup->inGamePostCardList[0]->timeText->text, Localized("Msg_RemainTime", {"29", "23", "59"}));
    Tap(*popup->inGamePostCardList[0]->receiveButton);
    EXPECT_EQ(Count(DataId::Jewel), jewels + 2000);
    CloseRewards();
    EXPECT_TRUE(popup->emptyPanel->Object().IsActive());
    EXPECT_FALSE(IsPostWaiting());
    // Logging in again and asking the backend directly shows that the letter is closed there too,
    // not merely gone from the popup.
    backend.Wait(LogIn("somebody", "secret"));
    EXPECT_TRUE(backend.Wait(Posts(PostKind::Admin, 100)).body["postList"].empty());
}

TEST_F(MailTest, WhatWaitsIsReadInTheLanguageThatThePlayerChooses) {
    ClearField();
    Texts().ChangeLanguage(CStringManager::Korean);
    Pass(0.1);
    const auto popup = OpenMailbox();
    ASSERT_EQ(popup->postCount, 1);
    // It is enough that the title differs from the English one; the wording itself is left open.
    EXPECT_NE(popup->inGamePostCardList[0]->titleText->text, "Welcome, Lampwright");
}

TEST_F(MailTest, LettersThatCameAreTakenTogetherAndThoseGoneAreLeft) {
    ClearField();
    Send("first", {{DataId::Jewel, 10}, {DataId::Jewel, 5}});
    Send("gone", {{DataId::Jewel, 1000}});
    Send("rank", {{DataId::Gold, 7}}, PostKind::Rank);
    CBackendPostManager::Instance()->FetchPosts(100);
    Pass(0.1);
    const auto popup = OpenMailbox();
    // The welcome and the three sent here. The admin letters come newest first, so \"gone\" is at
    // 0, \"first\" at 1 and the welcome at 2, and the rank letter follows them.
    ASSERT_EQ(popup->postCount, 4);
    EXPECT_EQ(popup->inGamePostCardList[3]->titleText->text, "rank");
    const auto& shown = popup->inGamePostCardList[1]->rewardCards;
    EXPECT_EQ(popup->inGamePostCardList[1]->titleText->text, "first");
    EXPECT_TRUE(shown[1]->Object().IsActive()) << "things are shown as they were put in";

    const PostItemPtr gone = popup->inGamePostCardList[0]->PostItem();
    ASSERT_EQ(gone->title, "gone");
    // Closes the letter at the backend behind the popup's back, so its card stays although there
    // is nothing left to claim.
    backend.Wait(ClosePost(gone->postType, gone->inDate));
    const double jewels = Count(DataId::Jewel), gold = Count(DataId::Gold);
    // 2000 from the welcome and 10 + 5 from \"first\" make 2015; the 1000 of the closed letter
    // must not be counted. Its card alone remains, and tapping it brings a message, removes the
    // card and pays nothing.
    Tap(*popup->receiveAllButton);
    EXPECT_EQ(Count(DataId::Jewel), jewels + 2015);
    EXPECT_EQ(Count(DataId::Gold), gold + 7);
    CloseRewards();
    EXPECT_EQ(popup->postCount, 1);
    Tap(*popup->inGamePostCardList[0]->receiveButton);
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CUIConfirmPopup>());
    EXPECT_EQ(popup->postCount, 0);
    EXPECT_EQ(Count(DataId::Jewel), jewels + 2015);
}

TEST_F(MailTest, ALetterArrivesWhileOnePlaysAndRunsOut) {
    CBackendNotificationManager::Instance()->Connect();
    Pass(0.1);
    Send("new", {{DataId::Jewel, 1}});
    // No fetch is called here: the notification alone must bring the second letter into the list.
    Pass(7);
    EXPECT_EQ(CBackendPostManager::Instance()->AdminPostItemList.size(), 2u);
    const auto popup = Open<CUIInGamePostPopup>();
    // Thirty days is the whole life of a letter, so both run out while the popup is open, and card
    // and red dot must go without reopening it.
    clock.SkipWallTime(30 * 86400.0);
    Pass(0.1);
    EXPECT_FALSE(popup->inGamePostCardList[0]->Object().IsActive());
    EXPECT_TRUE(popup->emptyPanel->Object().IsActive());
    EXPECT_FALSE(IsPostWaiting());
}

TEST_F(MailTest, WhereverTheProcessEndsALetterAndACouponPayOnce) {
    // The two sums that must be paid exactly once each, 3000 together, wherever the first run
    // stops.
    constexpr int welcome = 2000, coupon = 1000;
    const auto takeAll = [] {
        Open<CUIInGamePostPopup>()->OnClickAllReceiveButton();
        Pass(0.5);
        const auto coupons = Open<CUIInGameCouponPopup>();
        coupons->inputField->SetText("FIRSTLIGHT");
        coupons->OnClickConfirmButton();
        Pass(0.5);
    };
    log.quiet = true;
    bool hasEnded = true;
    // The allowance grows by one request per round: 0 stops the first run at its first request, 1
    // after one. The loop ends with the first allowance that lasts through the whole run.
    for (int requests = 0; hasEnded; ++requests) {
        // Each round needs a new player, since one who has already been paid would have nothing
        // left to claim.
        const std::string player = "player" + ToText(requests);
        StartAgain(player);
        requestsLeft = requests;
        takeAll();
        hasEnded = requestsLeft < 0;
        // The same player comes back and claims everything again. What the first run missed must
        // be made up, and what it finished must not be paid anew; in the last round the second run
        // adds nothing.
        StartAgain(player);
        takeAll();
        EXPECT_EQ(Count(DataId::Jewel), welcome + coupon) << "it ended after " << requests << " requests";
    }
    // The interrupted runs log errors that are expected here, so they are forgotten before the
    // test ends.
    log.quiet = false;
    log.ForgetErrors();
}

TEST_F(MailTest, ACouponWorksOnce) {
    const auto popup = Open<CUIInGameCouponPopup>();
    const double jewels = Count(DataId::Jewel);
    // Returns the gain since the test began, not that of this code alone; so a 1000 after the
    // second try means that the second try added nothing.
    const auto redeem = [&](const char* code) {
        popup->inputField->SetText(code);
        Tap(*popup->confirmButton);
        return Count(DataId::Jewel) - jewels;
    };
    EXPECT_EQ(redeem("NOSUCHCODE"), 0);
    // The field needs the keyboard for Enter to confirm it. The spaces and small letters must not
    // keep the code from being accepted.
    popup->inputField->TakeKeyboard();
    popup->inputField->SetText(" firstlight ");
    input.Enter();
    Pass(0.5);
    EXPECT_EQ(Count(DataId::Jewel), jewels + 1000);
    CloseRewards();
    EXPECT_EQ(redeem("FIRSTLIGHT"), 1000);
    EXPECT_FALSE(Popups()->GetOpenedPopupByName<CUIRewardPopup>());
}

}  // namespace lamp
