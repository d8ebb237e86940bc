#pragma once
#include <functional>
#include <string>
#include <vector>

namespace lamp {

struct OneStoreProduct {
    std::string id, type, priceText;
};
struct OneStorePurchase {
    std::string productId, token;
};

class OneStoreListener {
 public:
    virtual ~OneStoreListener() = default;
    virtual void DetailsSucceeded(const std::vector<OneStoreProduct>& products) = 0;
    virtual void PurchaseSucceeded(const std::vector<OneStorePurchase>& purchases) = 0;  // bought, or queried
    virtual void PurchaseFailed(int code, const std::string& message) = 0;               // cancelled, too
    virtual void NeedLogin() = 0;
    virtual void NeedUpdate() = 0;
    // What only a log needs to know: setup, details, consumption and others, by their names.
    virtual void Told(const std::string& event) = 0;
};

// The billing client of a Korean market. A purchase that is not consumed can be queried again.
class OneStoreClient {
 public:
    static constexpr const char* inApp = "inapp";
    using Done = std::function<void(bool success, int code, const std::string& message)>;

    virtual ~OneStoreClient() = default;
    virtual void SignIn(Done done) = 0;
    virtual void UpdateOrInstall(Done done) = 0;
    virtual void Start(OneStoreListener& listener) = 0;
    virtual void AskDetails(const std::vector<std::string>& productIds, const std::string& type) = 0;
    virtual void Buy(const OneStoreProduct& product, const std::string& payload, int quantity) = 0;
    virtual void QueryPurchases(const std::string& type) = 0;
    virtual void Consume(const OneStorePurchase& purchase) = 0;
};

}  // namespace lamp
