#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/ui/Controls.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/store/CUIInGamePurchaseCheckPopup.h"
#include "lampwright/ui/store/CUIInGameShopPopup.h"
#include "lampwright/ui/store/CUIInGameSuddenPackagePopup.h"
#include "services/StandInPanel.h"

namespace lamp {

struct StoreScreenTest : BattleTest {
    // A store that answers when the test says so.
    struct SlowStore : StoreRoad {
        std::string product;
        // Kept so that the test can give the answer later, several times or with another product.
        PurchaseResult result;
        void Initialise() override {}
        void Purchase(const CShopItemData& row, PurchaseResult told) override {
            product = row.Product_Name;
            result = std::move(told);
        }
        std::string Price(const std::string& productId) const override { return "$ " + productId; }
    };

    // The store hangs on a singleton and the answer is static, so both would reach into the next
    // test. They go before the base class takes down the rest.
    void TearDown() override {
        CIAPManager::Instance()->store = nullptr;
        StandInPanel::answerOfTest.reset();
        BattleTest::TearDown();
    }
    static void Tap(const Component& widget) {
        input.Tap(widget.Get<Rect>()->InWorld().Centre());
        Pass(0.3);
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    static Ref<CUIInGameShopPopup> Shop(ShopType shop) {
        const auto popup = Open<CUIInGameShopPopup>();
        // The shop types count from one and the tabs from zero, so type 1 is tab 0.
        popup->OnClickMenuButtons(static_cast<int>(shop) - 1);
        Pass(0.5);
        return popup;
    }
    // Tells whether a reward was shown and closes it in the same step, so a second call without a
    // new reward gives false.
    static bool TakeReward() {
        const bool isShown = Popups()->isOpened("UIRewardPopup");
        Popups()->ClosePopup("UIRewardPopup");
        Pass(0.5);
        return isShown;
    }
};

TEST_F(StoreScreenTest, ThePackagesOfAnotherPeriodBeginAtTheFirst) {
    const auto popup = Shop(ShopType::Package);
    const Ref<ScrollView> packages = popup->packageItemPanel->list->Get<ScrollView>();
    popup->packageItemPanel->OnClickMenuButtons(1);
    Pass(0.5);
    // Without this scroll the list would be at zero anyway and the last check would prove nothing.
    packages->Wheel(-5);
    ASSERT_GT(packages->content->anchoredPosition.y, 0);
    popup->packageItemPanel->OnClickMenuButtons(3);
    EXPECT_EQ(packages->content->anchoredPosition.y, 0);
}

TEST_F(StoreScreenTest, AGiftIsTakenOnceADayAndThenStandsLast) {
    const auto popup = Shop(ShopType::Special);
    // A reference to the panel's own list, so after the purchase it shows the new order of the
    // cards.
    const auto& cards = popup->packageItemPanel->shopCards;
    // The row is remembered and not the card, because a card may be given another row when the
    // list is sorted again.
    const CShopItemData* gift = cards[0]->shopItemData;
    ASSERT_EQ(gift->Price_Type, PriceType::Free);
    EXPECT_TRUE(popup->menuButtons[0]->uiRedDot->Object().IsActive());
    const double jewels = Count(DataId::Jewel);
    Tap(*cards[0]->purchaseButton);
    EXPECT_EQ(Count(DataId::Jewel), jewels + gift->Reward_Item_Values[0]);
    EXPECT_TRUE(TakeReward());
    EXPECT_FALSE(popup->menuButtons[0]->uiRedDot->Object().IsActive());
    EXPECT_NE(cards[0]->shopItemData, gift);
    const auto last = std::ranges::find(cards, gift, [](const auto& card) { return card->shopItemData; });
    EXPECT_TRUE((*last)->lockPanel->Object().IsActive());
    // The handler is called directly, past the lock that covers the card, and still must not give
    // the jewels a second time.
    popup->packageItemPanel->OnClickShopCards(static_cast<int>(last - cards.begin()));
    EXPECT_EQ(Count(DataId::Jewel), jewels + gift->Reward_Item_Values[0]);
}

TEST_F(StoreScreenTest, ForGoodsThePlayerSaysHowMany) {
    const auto popup = Shop(ShopType::Mileage);
    const ShopCard& card = *popup->singleItemPanel->shopCards[0];
    const CShopItemData& row = *card.shopItemData;
    Tap(*card.purchaseButton);
    EXPECT_FALSE(Popups()->isOpened("UIInGamePurchaseCheckPopup")) << "nothing to pay with";
    // Three and a half prices buy three pieces: at a price of 100 the player has 350, the largest
    // choice is 3, 300 are paid and 50 stay. The half shows that the count is rounded down.
    Items().AddItem(row.Price_Type_Id, row.Price_Value * 3.5);
    Tap(*card.purchaseButton);
    const auto check = Popups()->GetOpenedPopupByName<CUIInGamePurchaseCheckPopup>();
    ASSERT_TRUE(check);
    Tap(*check->maxButton);
    EXPECT_EQ(check->countText->text, "3");
    Tap(*check->purchaseButton->Button());
    EXPECT_EQ(Count(row.Price_Type_Id), row.Price_Value * 0.5);
    EXPECT_EQ(RemainingPurchases(row), row.Purchase_Limit_Value - 3);
    EXPECT_TRUE(TakeReward());
}

// Whatever is tapped while one purchase runs, its thing is delivered, once, though the shop has closed.
TEST_F(StoreScreenTest, WhatIsPaidIsDeliveredOnce) {
    const auto store = std::make_shared<SlowStore>();
    CIAPManager::Instance()->store = store;
    const auto popup = Shop(ShopType::Jewel);
    const auto& cards = popup->packageItemPanel->shopCards;
    const CShopItemData& bought = *cards[1]->shopItemData;
    EXPECT_EQ(cards[1]->priceText->text, "$ " + bought.Product_Name);
    const double jewels = Count(DataId::Jewel);
    Tap(*cards[1]->purchaseButton);
    // Tapped while the first purchase still waits for its answer, so the store must not hear of
    // it: the product it noted stays the first one.
    Tap(*cards[2]->purchaseButton);
    EXPECT_EQ(store->product, bought.Product_Name);
    // The answers below arrive with no shop open, so delivery cannot depend on the popup.
    Popups()->CloseAllPopup();
    const PurchaseResult result = store->result;
    // Three answers to one purchase: one for a product that was not asked for, which changes
    // nothing, then the right one twice, of which only the first delivers.
    result(true, "another", "");
    EXPECT_EQ(Count(DataId::Jewel), jewels);
    result(true, bought.Product_Name, "receipt");
    result(true, bought.Product_Name, "receipt");
    EXPECT_EQ(Count(DataId::Jewel), jewels + bought.Reward_Item_Values[0]);
    EXPECT_TRUE(TakeReward());

    Shop(ShopType::Jewel);
    Tap(*cards[2]->purchaseButton);
    // A refusal must also end the purchase, or the manager would count as busy and take no further
    // one.
    store->result(false, cards[2]->shopItemData->Product_Name, "");
    EXPECT_EQ(Count(DataId::Jewel), jewels + bought.Reward_Item_Values[0]);
    EXPECT_FALSE(CIAPManager::Instance()->IsPurchasing());
}

TEST_F(StoreScreenTest, ASuddenPackageIsBoughtInItsTimeAndLeadsToNoOther) {
    const CSuddenShopData* package = SuddenShopDataList().front();
    // The popup is given its package directly, so this does not depend on what the player has
    // reached.
    auto popup = Open<CUIInGameSuddenPackagePopup>(package);
    Pass(0.5);
    const double jewels = Count(DataId::Jewel);
    Tap(*popup->purchaseButton);
    EXPECT_GT(Count(DataId::Jewel), jewels);
    EXPECT_TRUE(TakeReward());
    EXPECT_FALSE(popup->isOpened());

    package = SuddenShopDataList()[1];
    popup = Open<CUIInGameSuddenPackagePopup>(package);
    Pass(0.5);
    EXPECT_TRUE(popup->isOpened());
    // Half a second has gone by already, so this wait ends just after the limit, and the popup has
    // to close without a tap.
    Pass(package->Limit_Time);
    EXPECT_FALSE(popup->isOpened());
}

TEST_F(StoreScreenTest, OfSeveralPackagesTheOneMeantIsShown) {
    const auto hud = UIInGameManager::Instance()->InGamePanel;
    const auto shown = [] {
        const auto popup = Popups()->GetOpenedPopupByName<CUIInGameSuddenPackagePopup>();
        return popup ? popup->titleText->text : "";
    };
    Offers().CheckOpenNewSuddenShopItem(100);
    const CSuddenShopData* sooner = Offers().CheckOpenNewSuddenShopItem(1000);
    // Moving the opening back by 600 seconds leaves this package less time than it would have if
    // opened now. It has to happen before the next one is opened, since the change goes to the
    // last entry of the list.
    Offers().OpenSuddenShopItemDataList.back().userSuddenShopItemDetailData->OpenTimestamp -= 600;
    Offers().CheckOpenNewSuddenShopItem(3000);  // its time has just run out
    Offers().OpenSuddenShopItemDataList.back().userSuddenShopItemDetailData->OpenTimestamp -= 3600;
    // Three packages were opened: the first with its full time, the second with less, the third
    // with none. The button must lead to the second, neither to the oldest nor to the newest.
    Tap(*hud->inGameEventPanel->inGameSuddenPackageButton->button);
    EXPECT_EQ(shown(), Localized(sooner->TextCode_Name)) << "whose time the button shows";
    Popups()->CloseAllPopup();

    const CGuideQuestData* last = GuideQuestDataList().back();
    // Puts the player at the end of the guide. The order matters: the id is set before Setup picks
    // the current quest, the progress is filled in on that quest, and the panel is set up last so
    // that it shows the quest as done.
    UserQuestData()->GuideQuest->Id = last->Quest_Id;
    Quests().Setup();
    Quests().curGuideQuest->userQuestDetailData->ProgressValue = last->Progress_Value;
    hud->guideQuestPanel->Setup();
    hud->OnClickGuideQuestButton();
    Pass(0.5);
    const auto& packages = SuddenShopDataList();
    const auto own =
        std::ranges::find(packages, SuddenShopOpenType::GuideQuestClear, &CSuddenShopData::Open_Type);
    // Asked while the reward still covers the screen: the offer is open before its popup can be
    // seen.
    EXPECT_TRUE(Offers().IsOpen(**own)) << "also for who quits now";
    EXPECT_TRUE(TakeReward());
    EXPECT_EQ(shown(), Localized((*own)->TextCode_Name)) << "for the end of the guide";
}

TEST_F(StoreScreenTest, AnAdvertisementPaysForWhatItBuysOnceItWasWatched) {
    const auto popup = Shop(ShopType::AD);
    const ShopCard& card = *popup->singleItemPanel->shopCards[0];
    const CShopItemData& row = *card.shopItemData;
    const double before = Count(row.Reward_Item_Ids[0]);
    // The broken-off advertisement comes first. It must give nothing and use up nothing, so after
    // both rounds one purchase is gone, not two. With a reward of 50 the count rises by 0 and then
    // by 50.
    for (const bool isWatched : {false, true}) {
        StandInPanel::answerOfTest = isWatched;
        Pass(1);  // until the next one is loaded
        Tap(*card.purchaseButton);
        EXPECT_EQ(TakeReward(), isWatched);
        EXPECT_EQ(Count(row.Reward_Item_Ids[0]), before + (isWatched ? row.Reward_Item_Values[0] : 0));
    }
    EXPECT_EQ(RemainingPurchases(row), row.Purchase_Limit_Value - 1);
}

TEST_F(StoreScreenTest, WhoSkipsAdvertisementsTakesAllAtOnce) {
    const auto popup = Shop(ShopType::AD);
    CUIInGameShopPopup_SingleItemPanel& tab = *popup->singleItemPanel;
    const CShopItemData& row = *tab.shopCards[0]->shopItemData;
    const double before = Count(row.Reward_Item_Ids[0]);
    // Without the skipping item the button does nothing, which the unchanged count shows.
    Tap(*tab.receiveAllButton);
    EXPECT_EQ(Count(row.Reward_Item_Ids[0]), before);
    Items().AddItem(DataId::AdSkip, 1);
    // The item was added behind the screen's back, so the popup is refreshed before the button is
    // tried again.
    popup->Refresh();
    Tap(*tab.receiveAllButton);
    // Everything the limit allows comes in one go: a reward of 50 and a limit of 3 make 150, and
    // then the card is locked.
    EXPECT_EQ(Count(row.Reward_Item_Ids[0]), before + row.Reward_Item_Values[0] * row.Purchase_Limit_Value);
    EXPECT_TRUE(TakeReward());
    EXPECT_TRUE(tab.shopCards[0]->IsLock());
}

}  // namespace lamp
