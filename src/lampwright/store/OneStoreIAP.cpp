#include "lampwright/store/OneStoreIAP.h"

#include "lampwright/store/CIAPManager.h"
#include "lampwright/store/PartnerReports.h"
#include "lampwright/store/SettlingRoad.h"
#include "services/PaymentModule.h"

namespace lamp {

void OneStoreIAP::StartConnection(PaymentModule& paymentModule) {
    if (CIAPManager::Instance()->storeType != StoreType::OneStore) return;
    module = &paymentModule;
    module->connected.Add(this, &OneStoreIAP::HandleConnected);
    module->details.Add(this, &OneStoreIAP::HandleDetails);
    module->purchased.Add(this, &OneStoreIAP::HandlePurchased);
    module->consumed.Add(this, &OneStoreIAP::HandleConsumed);
    module->failed.Add(this, &OneStoreIAP::HandleFailed);
    module->Connect();
}

void OneStoreIAP::HandleConnected() {
    module->QueryPurchases("inapp");
    module->QueryPurchases("auto");
    module->AskDetails(CashProducts());
}

void OneStoreIAP::HandleDetails(const std::vector<ModuleProduct>& products) {
    for (const ModuleProduct& product : products) dicProductIds.try_emplace(product.id, product.type);
}

void OneStoreIAP::RequestPayment(const std::string& productId, Action<bool, std::string> callback) {
    actCallback = std::move(callback);
    module->Buy(productId, dicProductIds[productId]);
}

void OneStoreIAP::HandlePurchased(const std::vector<ModulePurchase>& purchases) {
    for (const ModulePurchase& purchase : purchases) module->Consume(purchase);
}

void OneStoreIAP::HandleConsumed(const ModulePurchase& purchase) {
    ReportPayment(purchase.productId, purchase.orderId);
    actCallback.Take()(true, purchase.orderId);
}

}  // namespace lamp
