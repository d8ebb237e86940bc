/*
 * Joins the base class's handling of paid purchases to the ONE store listener. The listener is a
 * private base, so its calls reach this class through the client and not through its users.
 */
#pragma once
#include <map>

#include "lampwright/store/SettlingRoad.h"
#include "services/OneStoreClient.h"

namespace lamp {

// The way to a Korean market. It sells once the player is signed in there and the products are known.
class COneStoreIAP : public SettlingRoad, private OneStoreListener {
 public:
    explicit COneStoreIAP(OneStoreClient& client) : client(client) {}

    std::string Price(const std::string& productId) const override;

 private:
    void Connect() override { StartOneStoreSignInFlow(); }
    void StartOneStoreSignInFlow();
    bool Begin(const std::string& productId) override;
    std::optional<BackendRequest> Check(const Paid& paid) const override;
    // The receipt here is the purchase token, which PurchaseSucceeded put there.
    void Confirm(const Paid& paid) override { client.Consume({paid.productId, paid.receipt}); }

    void DetailsSucceeded(const std::vector<OneStoreProduct>& products) override;
    void PurchaseSucceeded(const std::vector<OneStorePurchase>& purchases) override;
    void PurchaseFailed(int code, const std::string& message) override;
    void NeedLogin() override { StartOneStoreSignInFlow(); }
    void NeedUpdate() override;
    void Told(const std::string& event) override;

    // Held by reference, so the client has to outlive this object.
    OneStoreClient& client;
    // By product id; empty until the details arrive, and so are the prices.
    std::map<std::string, OneStoreProduct> productDetailItems;
};

}  // namespace lamp
