#pragma once
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

// Gives what a row of a shop promises, once it is paid for, and adds that to the results. Prices in goods are
// paid here; whether the row may still be bought is for the shop to ask first. False: the price in goods is
// too high, and nothing has changed.
bool PurchaseShopItem(const CShopItemData* row, int purchaseCount, std::vector<CRewardDataBase>& resultDatas);

std::vector<CRewardDataBase> ContentsOf(const CShopItemData& row, double purchaseCount);

}  // namespace lamp
