#pragma once
#include <map>
#include <string>
#include <vector>

#include "lampwright/core/Singleton.h"

namespace lamp {

class PaymentModule;
struct ModuleProduct;
struct ModulePurchase;

// Consumes whatever the market's older payment module has sold, and reports it to the partner. What it sells
// is for whoever asked to give. No scene holds it: COneStoreIAP sells there.
class OneStoreIAP : public Singleton<OneStoreIAP> {
 public:
    void StartConnection(PaymentModule& paymentModule);  // does nothing in a build for another store
    void RequestPayment(const std::string& productId, Action<bool, std::string> callback);  // the order

    // Points that this device keeps. False: there are not enough.
    static bool UsePoint(int used);
    static void AddPoint(int point);

 private:
    void QueryPurchases();
    void HandleConnected();
    void HandleDetails(const std::vector<ModuleProduct>& products);
    void HandlePurchased(const std::vector<ModulePurchase>& purchases);
    void HandleConsumed(const ModulePurchase& purchase);
    void HandleFailed() { actCallback.Take()(false, ""); }

    PaymentModule* module = nullptr;
    std::map<std::string, std::string> dicProductIds;  // their types
    Action<bool, std::string> actCallback;
};

}  // namespace lamp
