/*
 * Drives the payment module by events: once connected, it asks for purchases left over and for
 * product details. Each purchase found or newly made is consumed, and only the consumed event
 * reports it and answers the callback of RequestPayment. The points are separate from this and
 * live in the device settings.
 */
#include "lampwright/store/OneStoreIAP.h"

#include "engine/base/Settings.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/store/PartnerReports.h"
#include "lampwright/store/SettlingRoad.h"
#include "services/PaymentModule.h"

namespace lamp {

void OneStoreIAP::StartConnection(PaymentModule& paymentModule) {
    // In a build for another store module stays null, so RequestPayment needs a StartConnection
    // that got past this line.
    if (CIAPManager::Instance()->storeType != StoreType::OneStore) return;
    module = &paymentModule;
    module->connected.Add(this, &OneStoreIAP::HandleConnected);
    module->details.Add(this, &OneStoreIAP::HandleDetails);
    module->purchased.Add(this, &OneStoreIAP::HandlePurchased);
    module->consumed.Add(this, &OneStoreIAP::HandleConsumed);
    module->acknowledged.Add(this, &OneStoreIAP::QueryPurchases);
    module->recurringChanged.Add(this, &OneStoreIAP::QueryPurchases);
    module->failed.Add(this, &OneStoreIAP::HandleFailed);
    // Connecting comes last, so that no event is raised before its handler is added.
    module->Connect();
}

void OneStoreIAP::QueryPurchases() {
    // One-off and recurring products are separate types, and each needs its own query.
    module->QueryPurchases("inapp");
    module->QueryPurchases("auto");
}

void OneStoreIAP::HandleConnected() {
    QueryPurchases();
    module->AskDetails(CashProducts());
}

void OneStoreIAP::HandleDetails(const std::vector<ModuleProduct>& products) {
    for (const ModuleProduct& product : products) dicProductIds.try_emplace(product.id, product.type);
}

void OneStoreIAP::RequestPayment(const std::string& productId, Action<bool, std::string> callback) {
    actCallback = std::move(callback);
    // The type comes from HandleDetails, so the details have to arrive before a purchase.
    module->Buy(productId, dicProductIds[productId]);
}

void OneStoreIAP::HandlePurchased(const std::vector<ModulePurchase>& purchases) {
    for (const ModulePurchase& purchase : purchases) module->Consume(purchase);
}

void OneStoreIAP::HandleConsumed(const ModulePurchase& purchase) {
    ReportPayment(purchase.productId, purchase.orderId);
    actCallback.Take()(true, purchase.orderId);
}

constexpr const char* points = "Point";

bool OneStoreIAP::UsePoint(int used) {
    // With 100 points, using 30 stores 70; using 120 would leave -20, so nothing is stored and the
    // answer is false.
    const int left = settings.GetInt(points) - used;
    if (left >= 0) settings.SetInt(points, left);
    return left >= 0;
}

void OneStoreIAP::AddPoint(int point) {
    settings.SetInt(points, settings.GetInt(points) + point);
}

}  // namespace lamp
