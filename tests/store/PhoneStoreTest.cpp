/*
 * Puts the purchase roads of three kinds of store in front of a simulated market and checks that
 * each genuine payment yields its goods once, whatever the market or the backend does. A test taps
 * with Buy, lets simulated seconds go by with Frames, and then compares the item count with the
 * payments the market recorded. Kill restarts the game on the same market and the same backend
 * store, so only what reached one of them survives. The market and the function that makes its
 * road belong together and have to be exchanged as a pair.
 */
#include "items/ItemTest.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/store/CGalaxyStoreIAP.h"
#include "lampwright/store/COneStoreIAP.h"
#include "lampwright/store/CStoreIAP.h"
#include "lampwright/ui/store/ShopSale.h"
#include "store/Market.h"
#include "support/MortalBackend.h"

namespace lamp {

// A player in front of a phone's store, without the battle around him.
struct PhoneStoreTest : ItemTest {
    void SetUp() override {
        ItemTest::SetUp();
        log.quiet = true;
        EnterStore();
    }
    void TearDown() override {
        log.quiet = false;
        ItemTest::TearDown();
    }
    void EnterStore() {
        const Ref<CIAPManager> front = CIAPManager::Instance();
        front->store = road(*market);
        front->Initialize();
        front->OnLatePurchase = {front, [](const CShopItemData* row) { Deliver(*row, 1); }};
        front->store->Settle();
    }
    template <class Road, class Place>
    void Open() {
        market = std::make_unique<Place>();
        // The cast to a reference throws when the current market is of another kind, so this
        // function fits only the market made just above.
        road = [](Market& market) { return std::make_shared<Road>(dynamic_cast<Place&>(market)); };
        EnterStore();
    }

    // What was asked and not carried out is lost, and everything in memory.
    void Kill() {
        // The flag goes up before Shutdown and down only after the records are released, so a
        // MortalBackend refuses whatever is still sent in between with a 503, as it would for a
        // process that is gone.
        isDead = true;
        backend.Shutdown();
        CIAPManager::Instance()->store = nullptr;
        market->EndProcess();
        Records().Release();
        isDead = false;
        // The new backend opens the same store and keeps a reference to isDead, which is how the
        // next Kill cuts it off.
        backend.Initialise([this] { return std::make_unique<MortalBackend>(store, isDead); });
        SignIn();
        ASSERT_TRUE(Load());
        Items().Setup();
        EnterStore();
    }
    void Frames(int count) {  // of a second each: buying takes a moment
        for (; count > 0; --count) {
            // The market moves first, so what it does in this second can be dealt with in the
            // frame that follows.
            market->Step();
            mainLoop.RunFrame(1);
        }
    }
    void Buy(Market::Answer answer) {
        // This has to be set before the sale begins, and it stays set for later purchases until it
        // is changed.
        market->next = answer;
        Sell(Jewels(), Amount::One, {this, [this] { ++sold; }});
    }
    static const CShopItemData& Jewels() {
        return *dynamic_cast<const CShopItemData*>(Items().GetItemData(9302));
    }
    static double Bought() { return Items().GetItemCount(&Jewels()); }

    std::unique_ptr<Market> market = std::make_unique<LargeMarket>();
    std::function<std::shared_ptr<StoreRoad>(Market&)> road = [](Market& market) {
        return std::make_shared<CStoreIAP>(dynamic_cast<LargeMarket&>(market));
    };
    bool isDead = false;
    int sold = 0;
};

TEST_F(PhoneStoreTest, EachPurchaseEndsOnceHoweverTheStoreAnswers) {
    using enum Market::Answer;
    struct {
        Market::Answer answer;
        int sold;
    } cases[] = {{Once, 1}, {Cancelled, 0}, {Twice, 1}, {Late, 1}, {Once, 1}};
    const auto tryAll = [&] {
        for (const auto& each : cases) {
            const double before = Bought();
            sold = 0;
            Buy(each.answer);
            // This tap asks for Once while the first purchase is still open. For Cancelled the
            // expected numbers are still 0, so a second purchase slipping through would show.
            Buy(Once);
            Frames(60);
            EXPECT_EQ(sold, each.sold) << "the second tap does nothing";
            EXPECT_EQ(Bought(), before + each.sold);
            EXPECT_FALSE(CIAPManager::Instance()->IsPurchasing());
        }
    };
    tryAll();
    Open<COneStoreIAP, KoreanMarket>();
    tryAll();
    Open<CGalaxyStoreIAP, GalaxyMarket>();
    tryAll();
}

TEST_F(PhoneStoreTest, OnlyADefiniteAnswerOfTheBackendDecides) {
    // A forged payment is refused for good: it gives no goods, yet it is confirmed. A 503, below,
    // decides nothing, so that payment stays unconfirmed although the player is free to buy again.
    market->nextIsForged = true;
    Buy(Market::Answer::Once);
    Frames(5);
    EXPECT_TRUE(market->payments[0].isConfirmed) << "it never comes again";
    market->nextIsForged = false;
    backend.Faults().On("CheckReceipt", {.refuseWith = "503"});
    Buy(Market::Answer::Once);
    Frames(5);
    EXPECT_FALSE(CIAPManager::Instance()->IsPurchasing());
    EXPECT_FALSE(market->payments[1].isConfirmed);
    EXPECT_EQ(Bought(), 0);
    // No new tap is needed: within these 61 seconds the open payment is checked again and the
    // count goes from 0 to 1.
    Pass(61);
    EXPECT_EQ(Bought(), 1) << "asked again";
    EXPECT_TRUE(market->payments[1].isConfirmed);
}

TEST_F(PhoneStoreTest, WhatWasNeverConfirmedIsKnownAfterAnyNumberOfPurchases) {
    // The transaction is carried out but its answer is lost, so the goods are there while the
    // payment stays unconfirmed.
    backend.Faults().On("Transaction", {.losesAnswer = true});
    Buy(Market::Answer::Once);
    Frames(3);
    ASSERT_EQ(Bought(), 1);
    ASSERT_FALSE(market->payments[0].isConfirmed);
    // Both are set aside before Open replaces them, so the unconfirmed payment is kept with its
    // market.
    auto firstPhone = std::move(market);
    const auto firstRoad = std::move(road);

    Open<CGalaxyStoreIAP, GalaxyMarket>();
    constexpr int purchases = 101;
    for (int i = 0; i < purchases; ++i) {
        Buy(Market::Answer::Once);
        Frames(3);
    }
    ASSERT_EQ(Bought(), 1 + purchases);

    std::swap(market, firstPhone);
    road = firstRoad;
    // The restart meets the first payment again after 101 others. The count must stay at 102; had
    // the payment been forgotten, it would be 103.
    Kill();
    Frames(5);
    EXPECT_EQ(Bought(), 1 + purchases) << "delivered again, and not given again";
    EXPECT_TRUE(market->payments[0].isConfirmed);
}

TEST_F(PhoneStoreTest, TenThousandPaymentsHaveTheirGoodsExactlyOnce) {
    constexpr size_t wanted = 10000;
    std::mt19937 source(20);
    const auto chance = [&](int perThousand) {
        // The draw is from 0 to 999, so chance(20) holds in 2 percent of cases.
        return std::uniform_int_distribution(0, 999)(source) < perThousand;
    };
    while (market->payments.size() < wanted) {
        BackendFaults::Rule rule{.refuseWith = chance(500) ? "503" : "", .losesAnswer = chance(100)};
        if (chance(50)) backend.Faults().On(chance(500) ? "CheckReceipt" : "Transaction", rule);
        market->nextIsForged = chance(20);
        // Each chance is drawn only if those before it failed: Once gets 90 percent, Twice 6, Late
        // 2, Cancelled 1.6 and Never 0.4.
        Buy(chance(900)   ? Market::Answer::Once
            : chance(600) ? Market::Answer::Twice
            : chance(500) ? Market::Answer::Late
            : chance(800) ? Market::Answer::Cancelled
                          : Market::Answer::Never);
        Frames(chance(100) ? 5 : 3);
        if (CIAPManager::Instance()->IsPurchasing() && chance(300)) clock.SkipWallTime(11);
        if (chance(3)) Kill();
    }
    // Without further faults the open payments can be settled; the restart then shows that the
    // result was stored and not merely held in memory.
    backend.Faults().Clear();
    Frames(60);
    Kill();
    Frames(10);
    const auto isForged = std::ranges::count(market->payments, true, &Market::Payment::isForged);
    // Forged payments count as confirmed but not as goods: with 200 of them among the 10000, 9800
    // would be expected.
    EXPECT_EQ(Bought(), wanted - isForged);
    EXPECT_EQ(std::ranges::count(market->payments, false, &Market::Payment::isConfirmed), 0);
}

}  // namespace lamp
