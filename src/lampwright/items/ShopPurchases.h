#pragma once
#include "lampwright/items/ItemMerging.h"

namespace lamp {

// Gives what a row of a shop promises, once it is paid for. Prices in goods are paid here; whether the row
// may still be bought is for the shop to ask first.
class ShopPurchases : public ItemMerging {
 public:
    // Adds what was given to the results. False: the price in goods is too high, and nothing has changed.
    bool PurchaseShopItem(const CShopItemData* row, int purchaseCount, Rewards& resultDatas);
    Rewards ContentsOf(const CShopItemData& row, double purchaseCount) const;
};

}  // namespace lamp
