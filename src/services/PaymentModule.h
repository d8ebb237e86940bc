#pragma once
#include <string>
#include <vector>

#include "engine/Event.h"

namespace lamp {

struct ModuleProduct {
    std::string id, type;
};
struct ModulePurchase {
    std::string productId, orderId, token;
};

// The older payment module of a Korean market.
class PaymentModule {
 public:
    virtual ~PaymentModule() = default;

    Event<> connected;
    Event<std::vector<ModuleProduct>> details;
    Event<std::vector<ModulePurchase>> purchased;  // just now, or before and never consumed
    Event<ModulePurchase> consumed;
    Event<ModulePurchase> acknowledged, recurringChanged;  // what is owned may be another now
    Event<> failed;

    virtual void Connect() = 0;
    virtual void AskDetails(const std::vector<std::string>& productIds) = 0;
    virtual void QueryPurchases(const std::string& type) = 0;
    virtual void Buy(const std::string& productId, const std::string& type) = 0;
    virtual void Consume(const ModulePurchase& purchase) = 0;
};

}  // namespace lamp
