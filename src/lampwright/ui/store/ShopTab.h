#pragma once
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/store/ShopCards.h"
#include "lampwright/ui/store/ShopSale.h"

namespace lamp {

// A tab that sells the rows of a shop, a card each; what is bought out stands at the end. Its template holds
// one card, of either kind.
//
//     class FooPopup_ShopPanel : public ShopTab {
//         Rows RowsOnSale() const override { return RowsOf(Charts().FooShopDataList); }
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
    virtual Rows RowsOnSale() const = 0;
    virtual Amount HowMany() const { return Amount::Asked; }
};

}  // namespace lamp
