#pragma once
#include <memory>
#include <string>

#include "lampwright/core/Singleton.h"

namespace lamp {

struct CShopItemData;

enum class StoreType { None = 0, IOS = 1, GoogleStore = 2, OneStore = 3, GalaxyStore = 12 };

// Whether it was paid, for which product, and the store's receipt, which may be empty.
using PurchaseResult = Action<bool, std::string, std::string>;

// The way to one phone's store. Each purchase ends with exactly one result, which names its product.
class StoreRoad {
 public:
    virtual ~StoreRoad() = default;
    virtual void Initialise() = 0;
    virtual void Purchase(const CShopItemData& row, PurchaseResult result) = 0;
    virtual void Settle() {}  // the battle scene stands: what was paid before can be given now
    virtual std::string Price(const std::string& productId) const = 0;  // empty: the store does not know it
};

// Through here every screen buys; ui/store/ShopSale does it for them. Rows that cost no money succeed at
// once, and so do all on the desktop, which has no store: it shows the charts' prices.
class CIAPManager : public Singleton<CIAPManager> {
 public:
    StoreType storeType = StoreType::None;
    std::shared_ptr<StoreRoad> store;
    Action<const CShopItemData*> OnLatePurchase;  // paid, and nobody waits for it; set by the battle scene

    void Initialize();
    // False: another purchase is running, or the row names no product. `result` then hears nothing.
    bool PurchaseProduct(const CShopItemData& shopItemData, PurchaseResult result);
    bool IsPurchasing() const { return isPurchasing; }
    std::string GetPrice(const std::string& productId) const;
    std::string StorePage() const;  // the game's own, as the service settings say; empty without a store
    static const CShopItemData* FindProduct(const std::string& productId);
    void RestorePurchase(Action<> complete) { complete(); }

 private:
    void HandlePurchaseResult(bool result, const std::string& productId, const std::string& receipt);

    PurchaseResult OnPurchaseResult;
    std::string requestedProduct;
    bool isPurchasing = false;
};

}  // namespace lamp
