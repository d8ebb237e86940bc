/*
 * Adds purchases to the shop records, names the columns they are saved under, and moves purchase
 * ids through two lists. AddSettled puts an id into SettledPurchases, HandleConfirmed moves it on
 * to ConfirmedPurchases, and Forget drops one that is still unconfirmed; IsSettled knows an id in
 * either list. AddItem queues nothing, so its caller has to.
 */
#include "lampwright/data/records/ShopRecords.h"

#include <algorithm>
#include <cmath>

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/ShopRows.h"

namespace lamp {

template <class Item>
std::shared_ptr<Item> ShopRecord<Item>::AddItem(const CChartDataBase* item, double count) {
    if (!item || item->Data_Id < 1) return nullptr;
    const int64_t now = ServerClock().GetCurrentTimeStamp();
    if (const Entry known = GetUserItemDetailData(item)) {
        // Here a fraction is kept: 2.7 added to 2 gives 4.7, while a new entry of 2.7 starts at 2.
        known->Count += count;
        known->LastPurchaseTimestamp = now;
        return known;
    }
    // The time becomes LastPurchaseTimestamp in a CUserShopItemDetailData but OpenTimestamp in a
    // CUserSuddenShopItemDetailData, whose LastPurchaseTimestamp stays 0 until the next AddItem.
    return ItemDataList.emplace_back(std::make_shared<Item>(item->Data_Id, std::trunc(count), now));
}
template class ShopRecord<CUserShopItemDetailData>;
template class ShopRecord<CUserSuddenShopItemDetailData>;

void CUserShopData::Describe(RecordColumns& columns) {
    columns.Entries("ShopItem_", ShopItemDataList(), ItemDataList);
    COLUMNS_IF_PRESENT(SettledPurchases, ConfirmedPurchases)
}

bool CUserShopData::IsSettled(const std::string& purchaseId) const {
    return std::ranges::count(SettledPurchases, purchaseId) > 0 ||
           std::ranges::count(ConfirmedPurchases, purchaseId) > 0;
}

void CUserShopData::AddSettled(const std::string& purchaseId) {
    SettledPurchases.push_back(purchaseId);
    Queue(GetParam({"SettledPurchases"}));
}

void CUserShopData::HandleConfirmed(const std::string& purchaseId) {
    constexpr size_t most = 100;
    // std::erase returns 0 for an id that is not waiting, so a second confirmation changes and
    // queues nothing.
    if (std::erase(SettledPurchases, purchaseId) == 0) return;
    if (ConfirmedPurchases.size() >= most) ConfirmedPurchases.erase(ConfirmedPurchases.begin());
    ConfirmedPurchases.push_back(purchaseId);
    Queue(GetParam({"SettledPurchases", "ConfirmedPurchases"}));
}

void CUserShopData::Forget(const std::string& purchaseId) {
    if (std::erase(SettledPurchases, purchaseId) > 0) Queue(GetParam({"SettledPurchases"}));
}

void CUserEventShopData::Describe(RecordColumns& columns) {
    columns.Entries("ShopItem_", EventShopDataList(), ItemDataList);
}

void CUserSuddenShopData::Describe(RecordColumns& columns) {
    columns.Entries("ShopItem_", SuddenShopDataList(), ItemDataList);
}

}  // namespace lamp
