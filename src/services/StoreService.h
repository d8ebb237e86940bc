#pragma once
#include <optional>
#include <string>
#include <vector>

namespace lamp {

struct StoreProduct {
    std::string id;
    std::string priceText;  // as the store shows it to this player
    bool isAvailable = false;
};

// What a receipt says once its signature was found good; which of the last two depends on the store.
struct StoreReceipt {
    struct Google {
        std::string transactionId, purchaseToken, orderId;
    };
    struct Apple {
        std::string originalTransactionId, expirationDate, cancellationDate;
        int quantity = 1;
    };
    std::string productId, purchaseDate, transactionId;
    std::optional<Google> google;
    std::optional<Apple> apple;
};

// What a store service tells. Every purchase ends with exactly one of the last two, cancelled ones too.
class StoreListener {
 public:
    enum class Processing { Complete, Pending };  // Pending: delivered again after the next initialisation

    virtual ~StoreListener() = default;
    virtual void StoreInitialised() = 0;
    virtual void StoreInitialiseFailed(const std::string& reason, const std::string& message) = 0;
    virtual Processing PurchaseDelivered(const std::string& productId, const std::string& receipt) = 0;
    virtual void PurchaseFailed(const std::string& productId, const std::string& reason) = 0;
};

// A phone's store. A desktop build has none: cash purchases succeed at once there, at the chart's prices.
class StoreService {
 public:
    virtual ~StoreService() = default;
    virtual void RegisterConsumable(const std::string& productId,
                                    const std::vector<std::string>& storeNames) = 0;
    virtual void Initialise(StoreListener& listener) = 0;
    virtual const StoreProduct* Product(const std::string& productId) const = 0;  // none before that
    virtual void Buy(const std::string& productId) = 0;
    virtual void Confirm(const std::string& productId, const std::string& receipt) = 0;  // one left pending
    // None: it is no receipt of this game and this store.
    virtual std::vector<StoreReceipt> Validate(const std::string& receipt) const = 0;
};

}  // namespace lamp
