#pragma once
#include "engine/Event.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/charts/Rows.h"

namespace lamp {

// The one way in which every screen sells a row of a shop: for money, for goods, for an advertisement or for
// nothing. What was paid is given, saved and shown, once, whatever has become of the screen meanwhile.
//
//     Sell(*card->shopItemData, Amount::Asked, {this, &FooShop::Refresh});

enum class Amount { One, Asked };  // Asked: the player says how many, where the price is in goods

int RemainingPurchases(const CShopItemData& row);  // until its limit begins anew
inline bool IsUsedUp(const CShopItemData& row) {
    return RemainingPurchases(row) < 1;
}

// `sold` hears when it was delivered. While another purchase runs nothing happens.
void Sell(const CShopItemData& row, Amount amount, Action<> sold);

// For sellers with a way of their own to pay or to deliver.
void Pay(const CShopItemData& row, Action<> paid);
bool Deliver(const CShopItemData& row, int count);

// What was bought, and after it the package that the purchase has opened.
void ShowBought(const std::vector<CRewardDataBase>& rewards, const CSuddenShopData* package = nullptr);

}  // namespace lamp
