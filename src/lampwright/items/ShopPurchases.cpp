/*
 * Works out what a shop's row hands over and carries out its purchase. The price in goods is taken
 * first, then the purchase is counted and the contents are added, with the shop log opened before
 * and written after. ContentsOf does the working out alone and changes nothing the player owns.
 */
#include "lampwright/items/ShopPurchases.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopOffers.h"

namespace lamp {

// Passes are a right, not a thing; the shops of skills and partners sell nothing else.
static bool Sells(ShopType shop, const CRewardDataBase& reward) {
    // A reward built from a row has just the pointer of its own kind set, so testing that pointer
    // tells whether it fits the shop.
    switch (shop) {
        case ShopType::Pass:
        case ShopType::EventAttendancePass:
            return false;
        case ShopType::Skill:
            return reward.skillData;
        case ShopType::Partner:
            return reward.partnerData;
        default:
            return reward.itemData;
    }
}

std::vector<CRewardDataBase> ContentsOf(const CShopItemData& row, double purchaseCount) {
    std::vector<CRewardDataBase> contents;
    // Ids and values belong together by position, and an id without a value is left out. A value
    // of 50 bought 3 times gives 150.
    for (size_t i = 0; i < std::min(row.Reward_Item_Ids.size(), row.Reward_Item_Values.size()); ++i) {
        const auto reward =
            Items().RewardOf(row.Reward_Item_Ids[i], row.Reward_Item_Values[i] * purchaseCount);
        if (Sells(row.Shop_Type, reward)) AddTo(contents, reward);
    }
    return contents;
}

bool PurchaseShopItem(const CShopItemData* row, int purchaseCount,
                      std::vector<CRewardDataBase>& resultDatas) {
    if (!row || purchaseCount < 1) return false;
    const auto logs = CBackendLogManager::Instance();
    logs->CreateAndReset_ShopLog();
    logs->AddLog_Shop_BeforeGoods();
    // The whole price is checked before anything is taken: at 30 each, 4 purchases need 120, and
    // with 100 in hand the call ends here.
    if (row->Price_Type == PriceType::Goods) {
        const CItemDataBase* goods = Items().GetItemData(row->Price_Type_Id);
        const double price = row->Price_Value * purchaseCount;
        if (!goods || Items().GetItemCount(goods) < price) return false;
        Items().AddItem(goods, -price);
    }
    // The row itself is added like an item, as its purchase count is read back with
    // GetItemCount(row).
    Items().AddItem(row, purchaseCount);
    if (row->Shop_Type == ShopType::SuddenPackage) Offers().Withdraw(*row);
    const auto contents = ContentsOf(*row, purchaseCount);
    std::vector<CRewardDataBase> gained;
    Items().AddRewards(contents, &gained);
    // Has to come before the empty entry made for the log, or that entry would reach the caller's
    // results.
    for (const CRewardDataBase& reward : gained) AddTo(resultDatas, reward);

    logs->AddLog_Shop_Name(row);
    if (gained.empty()) gained.emplace_back();  // the log then names the row itself
    logs->AddLog_Shop_GainItems(row, gained);
    logs->AddLog_Shop_AfterGoods();
    logs->InsertLog_Shop();
    return true;
}

}  // namespace lamp
