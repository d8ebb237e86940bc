#pragma once
#include "lampwright/store/SettlingRoad.h"
#include "services/StoreService.h"

namespace lamp {

// The way to the stores of the two large phone systems. Receipts are validated here as well as by the
// backend.
class CStoreIAP : public SettlingRoad, private StoreListener {
 public:
    explicit CStoreIAP(StoreService& service) : service(service) {}

    std::string Price(const std::string& productId) const override;

 private:
    void Connect() override;
    bool Begin(const std::string& productId) override;
    std::optional<BackendRequest> Check(const Paid& paid) const override;
    void HandleAccepted(const Paid& paid) override;
    void Confirm(const Paid& paid) override;

    void StoreInitialised() override;
    void StoreInitialiseFailed(const std::string& reason, const std::string& message) override;
    Processing PurchaseDelivered(const std::string& productId, const std::string& receipt) override;
    void PurchaseFailed(const std::string& productId, const std::string& reason) override;

    StoreService& service;
};

}  // namespace lamp
