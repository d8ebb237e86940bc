/*
 * Checks how the item manager's GetItemData picks a chart from the id. A test puts rows of one id
 * into several charts and tells them apart by ItemType or row type, so the row that comes back
 * shows which chart was used. The main table looks up both ends of each range, where a wrong
 * border would show.
 */
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/items/CItemManager.h"
#include "support/GameTest.h"

namespace lamp {

// Every chart of items has a row of the same id, so that only the id can say which of them is meant.
struct ItemLookupTest : GameTest {
    template <class Row>
    static void Put(int id, ItemType kind, std::vector<const Row*>& chart) {
        // The row is owned through Keep, and the list gets the bare pointer.
        auto row = std::make_unique<Row>();
        row->Data_Id = id;
        row->ItemType = kind;
        chart.push_back(Charts().Keep(std::move(row)));
    }
    static void PutEverywhere(int id) {
        // Goods are found through a dictionary instead of a list, so a local list takes the row
        // just to get at its pointer.
        std::vector<const CGoodsData*> goods;
        Put(id, ItemType::GoodsItem, goods);
        DicGoodsData()[id] = goods[0];
        Put(id, ItemType::WeaponItem, WeaponItemDataList());
        Put(id, ItemType::ArmorItem, ArmorItemDataList());
        Put(id, ItemType::WingItem, WingItemDataList());
        Put(id, ItemType::CostumeItem, CostumeItemDataList());
        Put(id, ItemType::SuitSetItem, SuitSetDataList());
        Put(id, ItemType::AuraItem, AuraItemDataList());
        Put(id, ItemType::ShopItem, ShopItemDataList());
        Put(id, ItemType::GotchaItem, GotchaItemDataList());
        Put(id, ItemType::GogoItem, GogoItemDataList());
        Put(id, ItemType::DecoItem, DecoItemDataList());
        // Max gives the atlas stat rows a kind that no other chart uses here.
        Put(id, ItemType::Max, AtlasStatDataList());
        Put(id, ItemType::AccItem, AccItemDataList());
        Put(id, ItemType::GoodsBoxItem, GoodsBoxDataList());
    }
};

TEST_F(ItemLookupTest, TheIdDecidesTheFamily) {
    // None stands for ids that find no row although the charts have one, such as 30000. Borders
    // are tested from both sides: 1000 is goods and 1001 a weapon. Ids between 3001 and 6000 and
    // from 70001 to 80000 have their own test below.
    const struct {
        int first, last;
        ItemType kind;
    } families[] = {
        {-1, 0, ItemType::None},
        {1, 1000, ItemType::GoodsItem},
        {1001, 2000, ItemType::WeaponItem},
        {2001, 3000, ItemType::ArmorItem},
        {6001, 7000, ItemType::WingItem},
        {7001, 8000, ItemType::CostumeItem},
        {8001, 8500, ItemType::SuitSetItem},
        {8501, 9000, ItemType::AuraItem},
        {9001, 10000, ItemType::ShopItem},
        {10001, 30000, ItemType::None},
        {30001, 31000, ItemType::GotchaItem},
        {31001, 32000, ItemType::GogoItem},
        {32001, 33000, ItemType::DecoItem},
        {33001, 39999, ItemType::Max},
        {40000, 60000, ItemType::None},
        {60001, 70000, ItemType::AccItem},
        {80001, 90000, ItemType::GoodsBoxItem},
        {90001, 99999, ItemType::None},
    };
    for (const auto& family : families)
        for (const int id : {family.first, family.last}) {
            PutEverywhere(id);
            const CItemDataBase* item = Items().GetItemData(id);
            EXPECT_EQ(item ? item->ItemType : ItemType::None, family.kind) << id;
        }
}

TEST_F(ItemLookupTest, PiecesAndEventOffersShareTheirCharts) {
    const auto items = &Items();
    // Suit pieces share one chart, so the kind of a row has to agree with the range of its id: a
    // glove is found at 4500, but not at 3500 or 5500.
    for (const int id : {3500, 4500, 5500}) Put(id, ItemType::GloveItem, SuitItemDataList());
    EXPECT_FALSE(items->GetItemData(3500));  // a glove among the caps is no cap
    EXPECT_TRUE(items->GetItemData(4500));
    EXPECT_FALSE(items->GetItemData(5500));

    // Both shop charts get 9500, and the ordinary one wins. 9501 is in the event chart alone and
    // is still found.
    for (const int id : {9500, 9501, 70001, 80000}) Put(id, ItemType::ShopItem, EventShopDataList());
    Put(9500, ItemType::ShopItem, ShopItemDataList());
    EXPECT_EQ(items->GetItemData(9500), ShopItemDataList()[0]);
    for (const int id : {9501, 70001, 80000})
        EXPECT_TRUE(dynamic_cast<const CEventShopData*>(items->GetItemData(id))) << id;
}

}  // namespace lamp
