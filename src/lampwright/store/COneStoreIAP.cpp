/*
 * Signs in to ONE store, then asks for product details and for purchases still open. The answers
 * arrive through the listener methods, which fill the product map or hand payments to the base
 * class. NeedLogin and a successful update go through the same sign-in again.
 */
#include "lampwright/store/COneStoreIAP.h"

#include <fmt/core.h>

#include "engine/base/Log.h"
#include "services/Operations.h"

namespace lamp {

void COneStoreIAP::StartOneStoreSignInFlow() {
    client.SignIn([this](bool success, int code, const std::string& message) {
        if (!success)
            return log.Message(
                fmt::format("SignIn failed with error code: '{}' and message: '{}'", code, message));
        // Comes before the two questions, as it gives the client the listener that takes the
        // answers.
        client.Start(*this);
        client.AskDetails(CashProducts(), OneStoreClient::inApp);
        client.QueryPurchases(OneStoreClient::inApp);  // what was paid and not consumed
    });
}

void COneStoreIAP::NeedUpdate() {
    client.UpdateOrInstall([this](bool success, int, const std::string&) {
        if (success) StartOneStoreSignInFlow();
    });
}

void COneStoreIAP::DetailsSucceeded(const std::vector<OneStoreProduct>& products) {
    // Replaces the former products, so that details asked for again after another sign-in leave no
    // old ones behind.
    productDetailItems.clear();
    for (const OneStoreProduct& product : products) productDetailItems[product.id] = product;
}

std::string COneStoreIAP::Price(const std::string& productId) const {
    const auto product = productDetailItems.find(productId);
    return product == productDetailItems.end() ? "" : product->second.priceText;
}

bool COneStoreIAP::Begin(const std::string& productId) {
    const auto product = productDetailItems.find(productId);
    // Buying needs the whole product, so until its details have arrived the purchase cannot begin.
    if (product == productDetailItems.end()) return false;
    client.Buy(product->second, "", 1);
    return true;
}

std::optional<BackendRequest> COneStoreIAP::Check(const Paid& paid) const {
    return CheckOneStoreReceipt(false, paid.productId, paid.receipt, "receiptDescription");
}

void COneStoreIAP::PurchaseSucceeded(const std::vector<OneStorePurchase>& purchases) {
    // The token serves as both purchase id and receipt; Check and Confirm use it as the latter.
    for (const OneStorePurchase& purchase : purchases)
        HandlePaid({purchase.productId, purchase.token, purchase.token});
}

void COneStoreIAP::PurchaseFailed(int code, const std::string& message) {
    log.Message(fmt::format("Purchase failed with error code '{}' and message: '{}'", code, message));
    // The failure names no product, so it ends the request under way.
    EndRequest(false);
}

void COneStoreIAP::Told(const std::string& event) {
    log.Message(event);
}

}  // namespace lamp
