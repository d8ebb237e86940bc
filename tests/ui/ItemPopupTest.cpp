/*
 * Drives two popups on the system canvas: one deals out reward cards over time, the other lets the
 * player choose how often to spend an item. The tests call the popups' handlers or tap the screen,
 * let time run with Pass, and then read the cards and texts. The goods rows belong to the fixture
 * and are handed over by address.
 */
#include "engine/Input.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CUIInGameCalculatorPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "support/GameTest.h"

namespace lamp {

struct ItemPopupTest : GameTest {
    void SetUp() override {
        GameTest::SetUp();
        gold.Data_Id = 1;
        gem.Data_Id = 2;
        ticket.Data_Id = 51;
        ticket.ItemType = ItemType::GoodsItem;
    }
    static Ref<CUIRewardPopup> Rewards() { return Popups()->ShowPopup<CUIRewardPopup>(SystemCanvas()); }
    static Ref<CUIInGameCalculatorPopup> Chooser() {
        return Popups()->ShowPopup<CUIInGameCalculatorPopup>(SystemCanvas());
    }
    // Counts active cards, not list entries: when a row of two follows a row of five, the answer
    // must be 2 whatever the list still holds.
    static size_t Shown(const auto& cards) {
        return static_cast<size_t>(
            std::count_if(cards.begin(), cards.end(), [](const auto& c) { return c->Object().IsActive(); }));
    }
    static void TapBackground() {
        input.Tap(Vector2{20, 20});
        Pass(0.02);
    }
    CGoodsData gold, gem, ticket;
};

TEST_F(ItemPopupTest, RewardsAppearOneByOne) {
    const auto popup = Rewards();
    // An empty list must not start the dealing at all.
    popup->ShowRewardItems({});
    EXPECT_FALSE(popup->isShowingItems);
    // One card is out at once and the other four within 0.21 s, so they follow each other at about
    // 0.05 s. The notice comes only after the last card, between 0.21 and 0.31 s.
    popup->ShowRewardItems({{&gold, 1}, {&gold, 2}, {&gold, 3}, {&gold, 4}, {&gold, 5}});
    EXPECT_EQ(Shown(popup->uiRewardCardList), 1u);
    Pass(0.21);
    EXPECT_EQ(Shown(popup->uiRewardCardList), 5u);
    EXPECT_FALSE(popup->noticePanel->Object().IsActive());
    Pass(0.1);
    EXPECT_TRUE(popup->noticePanel->Object().IsActive());
    EXPECT_FALSE(popup->itemListPanelScrollRect->horizontal);

    // The two lists are shown as one row, the second after the first. A reward without a goods row
    // still gets a card with its count.
    popup->ShowRewards({{&gold, 7}}, {{nullptr, 9}});
    Pass(1);
    EXPECT_EQ(Shown(popup->uiRewardCardList), 2u);
    EXPECT_EQ(popup->uiRewardCardList[1]->countText->text, "9");
}

TEST_F(ItemPopupTest, TapsHurryTheRewardsAndThenClose) {
    const auto popup = Rewards();
    // At about 0.05 s a card, thirty would need a second and a half. The first tap leaves the row
    // short; the second brings out all of them within 0.07 s, and a tap after that closes the
    // popup.
    popup->ShowRewards(std::vector<CRewardDataBase>(30, {&gold, 1}));
    input.Back();
    Pass(0.02);
    TapBackground();
    EXPECT_EQ(popup->sg->Current()->name, "idle");
    EXPECT_LT(Shown(popup->uiRewardCardList), 5u);
    TapBackground();
    Pass(0.05);
    EXPECT_EQ(Shown(popup->uiRewardCardList), 30u);
    Pass(0.2);
    EXPECT_TRUE(popup->itemListPanelScrollRect->horizontal);
    EXPECT_GE(popup->uiRewardCardList[0]->RectTransform()->InWorld().min.x, 0)
        << "a long row begins at its first card";
    EXPECT_TRUE(popup->isOpened());
    TapBackground();
    EXPECT_FALSE(popup->isOpened());
}

TEST_F(ItemPopupTest, ACountIsChosenWithinWhatThePlayerCanPay) {
    // Seven tickets bound the count to 1 through 7: minus at 1 and plus at 7 change nothing.
    Items().AddItem(&ticket, 7);
    const auto popup = Chooser();
    popup->Setup("Sweep", "Go", &ticket, {{&gold, 100}, {nullptr, 5}, {&gem, 2}});
    popup->HandlePointerDownMinusButton();
    EXPECT_EQ(popup->countText->text, "1");
    popup->OnClickMaxButton();
    popup->HandlePointerDownPlusButton();
    EXPECT_EQ(popup->countText->text, "7");
    popup->OnClickMinButton();
    popup->HandlePointerDownPlusButton();
    popup->HandlePointerDownPlusButton();
    // From 1, two steps up give 3, so 100 gold becomes 300 and 2 gems become 6. The entry without
    // a goods row is left out of the result.
    ASSERT_EQ(popup->resultRewardItemDatas.size(), 2u);
    EXPECT_EQ(popup->resultRewardItemDatas[0].Count, 300);
    EXPECT_EQ(popup->resultRewardItemDatas[1].Count, 6);
    EXPECT_EQ(popup->uiRewardItemCardList[0]->countText->text, "100") << "the row shows one time";
    EXPECT_FALSE(popup->itemPanelScrollRect->horizontal);

    int times = 0;
    popup->OnConfirm = {popup, [&] { times += static_cast<int>(popup->curCount); }};
    popup->OnClickConfirmButton();
    // The second click must not raise OnConfirm again, or the sum would be 6 instead of 3.
    popup->OnClickConfirmButton();
    EXPECT_EQ(times, 3);
    EXPECT_FALSE(popup->isOpened());

    // The last argument caps the count at 3 although seven tickets are held. The older reference
    // sees the new setup because the same popup is shown again.
    Chooser()->Setup("Sweep", "Go", &ticket, std::vector<CDropItemData>(6, {&gold, 1}), 3);
    EXPECT_EQ(popup->maxCount, 3);
    EXPECT_TRUE(popup->itemPanelScrollRect->horizontal);
    popup->OnClickCloseButton();
    EXPECT_EQ(times, 3);
}

}  // namespace lamp
