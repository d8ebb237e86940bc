/*
 * Runs one purchase at a time through the phone's store and finds shop rows, prices and the store
 * page. PurchaseProduct remembers the product and the callback, and HandlePurchaseResult passes
 * the store's answer on if it fits them. Without a store, purchases succeed at once.
 */
#include "lampwright/store/CIAPManager.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/ShopRows.h"
#include "services/ServiceSettings.h"

namespace lamp {

void CIAPManager::Initialize() {
    isPurchasing = false;
    if (store) store->Initialise();
}

bool CIAPManager::PurchaseProduct(const CShopItemData& shopItemData, PurchaseResult result) {
    if (isPurchasing || shopItemData.Product_Name.empty()) return false;
    // Answered within the call and with an empty receipt; isPurchasing stays false.
    if (shopItemData.Price_Type != PriceType::Cash || !store) {
        result(true, shopItemData.Product_Name, "");
        return true;
    }
    // Set before the store is asked: an answer that comes during the call would otherwise be
    // dropped by HandlePurchaseResult.
    isPurchasing = true;
    requestedProduct = shopItemData.Product_Name;
    OnPurchaseResult = std::move(result);
    CBackendLogManager::Instance()->AddLog_Shop_Request(&shopItemData);
    store->Purchase(shopItemData, {this, &CIAPManager::HandlePurchaseResult});
    return true;
}

// What is bought from within the callback is refused: the purchase ends after it.
void CIAPManager::HandlePurchaseResult(bool result, const std::string& productId,
                                       const std::string& receipt) {
    // Drops a second result, and one for another product than the requested one.
    if (!isPurchasing || productId != requestedProduct) return;
    OnPurchaseResult.Take()(result, productId, receipt);
    isPurchasing = false;
}

std::string CIAPManager::StorePage() const {
    static const std::map<StoreType, const char*> pages{{StoreType::GoogleStore, "market_google"},
                                                        {StoreType::OneStore, "market_one"},
                                                        {StoreType::GalaxyStore, "market_galaxy"},
                                                        {StoreType::IOS, "market_apple"}};
    const auto page = pages.find(storeType);
    return page == pages.end() ? "" : serviceSettings.Text(page->second);
}

// Row has to derive from CShopItemData, whose Product_Name is compared; the first match counts.
template <class Row>
static const CShopItemData* FindIn(const std::vector<const Row*>& rows, const std::string& productId) {
    const auto found = std::ranges::find(rows, productId, &CShopItemData::Product_Name);
    return found == rows.end() ? nullptr : *found;
}

const CShopItemData* CIAPManager::FindProduct(const std::string& productId) {
    // The normal shop goes before the event shop when both name the product.
    const CShopItemData* row = FindIn(ShopItemDataList(), productId);
    return row ? row : FindIn(EventShopDataList(), productId);
}

std::string CIAPManager::GetPrice(const std::string& productId) const {
    // The store's text is returned even when it is empty; the chart does not step in.
    if (store) return store->Price(productId);
    const CShopItemData* row = FindProduct(productId);
    return row ? ToText(row->Price_Value) : "";
}

}  // namespace lamp
