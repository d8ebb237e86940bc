#pragma once
#include "lampwright/store/SettlingRoad.h"
#include "services/GalaxyStoreClient.h"

namespace lamp {

// The way to the store of one maker's phones. The backend knows nothing of it: the store's own word counts.
class CGalaxyStoreIAP : public SettlingRoad {
 public:
    explicit CGalaxyStoreIAP(GalaxyStoreClient& client) : client(client) {}

    std::string Price(const std::string& productId) const override;

 private:
    void Connect() override;
    bool Begin(const std::string& productId) override;
    void Confirm(const Paid& paid) override { client.Consume(paid.purchaseId); }

    GalaxyStoreClient& client;
    std::vector<GalaxyProduct> galaxyProducts;
};

}  // namespace lamp
