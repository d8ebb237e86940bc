/*
 * Checks that a purchase takes its price and pays out once, that timed packages open, expire and
 * return by their rules, and that summons live off a stock of draws made in advance. The helpers
 * write made-up rows into the charts, and the tests buy or trigger with them. Package builds on
 * OnSale: the shop row and the timed offer share one id, so what is on offer can also be bought.
 */
#include "items/ItemTest.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/items/ShopPurchases.h"
#include "lampwright/items/SummonDraws.h"

namespace lamp {

struct ShopTest : ItemTest {
    static const CShopItemData* OnSale(int id, ShopType shop, std::vector<int> ids,
                                       std::vector<double> values) {
        CShopItemData row;
        row.Data_Id = id;
        row.ItemType = ItemType::ShopItem;
        row.Shop_Type = shop;
        row.Price_Type = PriceType::Goods;
        row.Price_Type_Id = DataId::Jewel;
        row.Price_Value = 50;
        row.Purchase_Limit_Value = 2;
        row.Reward_Item_Ids = std::move(ids);
        row.Reward_Item_Values = std::move(values);
        return Put(std::move(row), ShopItemDataList());
    }
    static void Package(int id, SuddenShopOpenType trigger, int key) {
        OnSale(id, ShopType::SuddenPackage, {DataId::Gold}, {1});
        CSuddenShopData row;
        row.Data_Id = id;
        row.Limit_Time = 60;
        row.Open_Type = trigger;
        row.Open_Data_Ids = {key};
        Put(std::move(row), SuddenShopDataList());
    }
    static void OwnJewels(double count) { Items().AddItem(DataId::Jewel, count - Count(DataId::Jewel)); }
    static size_t CountOffers() { return Offers().OpenSuddenShopItemDataList.size(); }
};

TEST_F(ShopTest, APurchaseIsPaidOnceAndGivesEachThingOnce) {
    const auto* row = OnSale(9990, ShopType::Package, {DataId::Gold, DataId::Gold}, {2, 3});
    const double gold = Count(DataId::Gold);
    Rewards results;
    // Three would cost 150 and also pass the limit of 2, so the refusal must leave the 149
    // untouched. Two cost 100 and leave 49; gold, listed twice in the row, arrives as one result
    // of (2 + 3) * 2 = 10.
    OwnJewels(149);
    EXPECT_FALSE(PurchaseShopItem(row, 3, results));
    EXPECT_EQ(Count(DataId::Jewel), 149);
    EXPECT_TRUE(PurchaseShopItem(row, 2, results));
    EXPECT_EQ(Count(DataId::Jewel), 49);
    EXPECT_EQ(Count(DataId::Gold), gold + 10);
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0].Count, 10);
    EXPECT_EQ(UserShopData()->GetUserItemDetailData(row)->Count, 2);
}

TEST_F(ShopTest, APackageIsOfferedForAWhile) {
    const auto* trigger = OnSale(9990, ShopType::Package, {DataId::Gold}, {1});
    // Without the charts' own packages, the counts below come from the two rows added here.
    SuddenShopDataList().clear();
    Package(9991, SuddenShopOpenType::PurchaseShop, 9990);
    Package(9992, SuddenShopOpenType::TowerDungeonClear, 7);
    CTowerData floor;
    floor.Tower_Id = 7;
    const auto buy = [&] { return Offers().CheckOpenNewSuddenShopItem(trigger) != nullptr; };
    const auto clear = [&] { return Offers().CheckOpenNewSuddenShopItem(&floor) != nullptr; };

    EXPECT_TRUE(buy() && clear());
    EXPECT_EQ(CountOffers(), 2u);
    // Both offers last 60 seconds. At 40 the tower's starts over and now ends at 100, while the
    // other still ends at 60; so one is left at 80 and none at 120.
    Pass(40);
    EXPECT_FALSE(buy()) << "it is still on offer";
    EXPECT_TRUE(clear()) << "its time begins anew";
    Pass(40);
    EXPECT_EQ(CountOffers(), 1u);
    Pass(40);
    EXPECT_EQ(CountOffers(), 0u);
    EXPECT_FALSE(clear()) << "it never comes back";
    EXPECT_TRUE(buy()) << "this one does";

    Rewards results;
    OwnJewels(1000);
    const auto* package = dynamic_cast<const CShopItemData*>(Items().GetItemData(9991));
    EXPECT_TRUE(PurchaseShopItem(package, 1, results));
    EXPECT_EQ(CountOffers(), 0u) << "bought, though another one would be allowed";
    // The default of -1 tells a missing column from a stored 0, which is what a closed offer
    // holds.
    EXPECT_EQ(Saved("UserSuddenShopData", "ShopItem_9991").value("OpenTimestamp", -1), 0);
    EXPECT_TRUE(buy());
    EXPECT_TRUE(PurchaseShopItem(package, 1, results));
    EXPECT_FALSE(buy()) << "bought out";
}

TEST_F(ShopTest, SummonsUseUpWhatWasDrawnBefore) {
    const auto& cards = Records().ProbabilityCardList;
    ASSERT_GE(cards.size(), 2u);
    const std::string card = ToText(cards[0].selectedProbabilityFileId),
                      other = ToText(cards[1].selectedProbabilityFileId);
    const auto waiting = [&] { return Summons().dicSummonProbabilityItemList[card].size(); };
    // Draws are fetched ahead: taking 35 leaves 100 - 35 = 65 waiting. Taking exactly 65 later
    // empties the stock, and asking for 100 from nothing leaves another 100.
    const auto drawn = Summons().GetRandomProbabilityItems(card, 35);
    ASSERT_EQ(drawn.size(), 35u);
    EXPECT_TRUE(Items().GetItemData(*ParseInteger(drawn[0].Data_Id)));
    EXPECT_EQ(waiting(), 65u);
    Summons().GetRandomProbabilityItems(other, 1);
    EXPECT_EQ(Summons().GetRandomProbabilityItems(card, 65).size(), 65u);
    EXPECT_EQ(waiting(), 0u);
    EXPECT_EQ(Summons().GetRandomProbabilityItems(card, 100).size(), 100u);
    EXPECT_EQ(waiting(), 100u);

    backend.Faults().On("Draw", {.refuseWith = "500", .stays = true});
    EXPECT_TRUE(Summons().GetRandomProbabilityItems(card, 101).empty());
    EXPECT_EQ(waiting(), 100u) << "nothing is used up by a summon that fails";
    // Answers with a single draw. What arrives is kept, so the stock grows from 100 to 102, though
    // 199 cannot be met and the summon gives nothing.
    const Json tooFew = {{"elements", {{{"Data_Id", "1001"}, {"percent", "1"}}}}};
    backend.Faults().On("Draw", {.answerWith = tooFew, .stays = true});
    EXPECT_TRUE(Summons().GetRandomProbabilityItems(card, 199).empty());
    EXPECT_EQ(waiting(), 102u);
    backend.Faults().Clear();

    // Filled by the callback while Pass runs, so it must outlive the call and is read after the
    // wait.
    SummonDraws::Draws ahead;
    Summons().Start(
        Summons().CheckAndRechargeProbabilityItem(other, 150, [&](auto draws) { ahead = draws; }));
    Pass(1);
    EXPECT_EQ(ahead.size(), 150u);
}

}  // namespace lamp
