#include "lampwright/items/ShopPurchases.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/ShopRows.h"

namespace lamp {

// Passes are a right, not a thing; the shops of skills and partners sell nothing else.
static bool Sells(ShopType shop, const CRewardDataBase& reward) {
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

ItemGains::Rewards ShopPurchases::ContentsOf(const CShopItemData& row, double purchaseCount) const {
    Rewards contents;
    for (size_t i = 0; i < std::min(row.Reward_Item_Ids.size(), row.Reward_Item_Values.size()); ++i) {
        const auto reward = RewardOf(row.Reward_Item_Ids[i], row.Reward_Item_Values[i] * purchaseCount);
        if (Sells(row.Shop_Type, reward)) AddTo(contents, reward);
    }
    return contents;
}

bool ShopPurchases::PurchaseShopItem(const CShopItemData* row, int purchaseCount, Rewards& resultDatas) {
    if (!row || purchaseCount < 1) return false;
    const auto logs = CBackendLogManager::Instance();
    logs->CreateAndReset_ShopLog();
    logs->AddLog_Shop_BeforeGoods();
    if (row->Price_Type == PriceType::Goods) {
        const CItemDataBase* goods = GetItemData(row->Price_Type_Id);
        const double price = row->Price_Value * purchaseCount;
        if (!goods || GetItemCount(goods) < price) return false;
        AddItem(goods, -price);
    }
    AddItem(row, purchaseCount);
    if (row->Shop_Type == ShopType::SuddenPackage) Withdraw(*row);
    const Rewards contents = ContentsOf(*row, purchaseCount);
    Rewards gained;
    AddItems(contents, &gained);
    GiveSkillsAndPartners(contents, &gained);
    for (const CRewardDataBase& reward : gained) AddTo(resultDatas, reward);

    logs->AddLog_Shop_Name(row);
    if (gained.empty()) gained.emplace_back();  // the log then names the row itself
    logs->AddLog_Shop_GainItems(row, gained);
    logs->AddLog_Shop_AfterGoods();
    logs->InsertLog_Shop();
    return true;
}

}  // namespace lamp
