#pragma once
#include <functional>
#include <string>
#include <vector>

namespace lamp {

struct GalaxyProduct {
    std::string id, priceText;
};
struct GalaxyPurchase {
    std::string productId, purchaseId;
    bool isConsumable = true;
};

// The store of one maker's phones. An error code of 0 is a success.
class GalaxyStoreClient {
 public:
    virtual ~GalaxyStoreClient() = default;
    virtual void UseProduction() = 0;
    virtual void AskProducts(std::function<void(const std::vector<GalaxyProduct>&)> done) = 0;
    virtual void AskOwned(std::function<void(int error, const std::vector<GalaxyPurchase>&)> done) = 0;
    virtual void Pay(const std::string& productId,
                     std::function<void(int error, const GalaxyPurchase&)> done) = 0;
    virtual void Consume(const std::string& purchaseId) = 0;
};

}  // namespace lamp
