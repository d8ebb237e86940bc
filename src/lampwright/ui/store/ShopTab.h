#pragma once
#include <optional>

#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/store/ShopCards.h"
#include "lampwright/ui/store/ShopSale.h"

namespace lamp {

// A tab that sells the rows of a shop, a card each; what is bought out stands at the end. Its template holds
// one card, of either kind.
//
//     class FooPopup_ShopPanel : public ShopTab {
//         Rows RowsOnSale() const override { return OpenRows(ShopItemDataList(), ShopType::Foo); }
//     };
class ShopTab : public CUIPanelBase {
 public:
    std::vector<Ref<ShopCard>> shopCards;

    void OnClickShopCards(int card);
    void Setup() override;

 protected:
    using Rows = std::vector<const CShopItemData*>;
    template <class List>
    static Rows RowsOf(const List& list) {
        return {list.begin(), list.end()};
    }
    template <class List>
    static Rows RowsOf(const List& list, ShopType shop) {  // open or not
        Rows rows = RowsOf(list);
        std::erase_if(rows, [shop](const CShopItemData* row) { return row->Shop_Type != shop; });
        return rows;
    }
    template <class List>
    static Rows OpenRows(const List& list, ShopType shop) {
        Rows rows = RowsOf(list, shop);
        std::erase_if(rows, [](const CShopItemData* row) { return row->Open != OpenType::Open; });
        return rows;
    }
    // Those that this version can unpack; of one period where they are parted by it.
    static Rows PackagesOf(Rows rows, std::optional<PurchaseLimitType> period);
    virtual Rows RowsOnSale() const = 0;
    virtual Amount HowMany() const { return Amount::Asked; }
};

}  // namespace lamp
