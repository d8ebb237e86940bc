/*
 * Sells through the Google and Apple stores as one of the roads built on SettlingRoad. Connect
 * registers the products and hands this object over as listener, Begin starts a purchase, and its
 * outcome comes back through PurchaseDelivered or PurchaseFailed. A delivered receipt is validated
 * on the device first and then goes to HandlePaid, from where the base class has it checked, given
 * and saved. Confirm comes last and closes what PurchaseDelivered left pending.
 */
#include "lampwright/store/CStoreIAP.h"

#include "engine/base/Log.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/GameState.h"
#include "services/Operations.h"

namespace lamp {

void CStoreIAP::Connect() {
    // Registration comes before Initialise, so that the service has the whole product list when it
    // starts.
    for (const std::string& product : CashProducts())
        service.RegisterConsumable(product, {"GooglePlay", "AppleAppStore"});
    service.Initialise(*this);
}

std::string CStoreIAP::Price(const std::string& productId) const {
    const StoreProduct* product = service.Product(productId);
    return product ? product->priceText : "";
}

bool CStoreIAP::Begin(const std::string& productId) {
    const StoreProduct* product = service.Product(productId);
    // False makes Purchase fail the request at once; after Buy the outcome arrives through the
    // listener methods.
    if (!product || !product->isAvailable) return false;
    service.Buy(productId);
    return true;
}

std::optional<BackendRequest> CStoreIAP::Check(const Paid& paid) const {
    return CheckReceipt(paid.receipt, "receiptDescription", false);
}

void CStoreIAP::Confirm(const Paid& paid) {
    service.Confirm(paid.productId, paid.receipt);
}

void CStoreIAP::StoreInitialised() {
    log.Message("결제정보 초기화 성공");
}
void CStoreIAP::StoreInitialiseFailed(const std::string& reason, const std::string& message) {
    log.Message(reason + " 결제정보 초기화 실패 " + message);
}

static void LogReceipt(const StoreReceipt& receipt) {
    const auto logs = CBackendLogManager::Instance();
    logs->AddLog_Receipt("productReceipt.productID", receipt.productId);
    logs->AddLog_Receipt("productReceipt.purchaseDate", receipt.purchaseDate);
    logs->AddLog_Receipt("productReceipt.transactionID", receipt.transactionId);
    if (receipt.google) {
        logs->AddLog_Receipt("google.transactionID", receipt.google->transactionId);
        logs->AddLog_Receipt("google.purchaseDate", receipt.purchaseDate);
        logs->AddLog_Receipt("google.purchaseToken", receipt.google->purchaseToken);
        logs->AddLog_Receipt("google.orderID", receipt.google->orderId);
    }
    if (receipt.apple) {
        logs->AddLog_Receipt("apple.originalTransactionIdentifier", receipt.apple->originalTransactionId);
        logs->AddLog_Receipt("apple.subscriptionExpirationDate", receipt.apple->expirationDate);
        logs->AddLog_Receipt("apple.cancellationDate", receipt.apple->cancellationDate);
        logs->AddLog_Receipt("apple.quantity", ToText(receipt.apple->quantity));
    }
}

// Only development builds keep them.
void CStoreIAP::HandleAccepted(const Paid& paid) {
    if (!Game().isDevelopBuild) return;
    // One receipt can yield several entries, so all their lines are added before the single
    // insert.
    for (const StoreReceipt& each : service.Validate(paid.receipt)) LogReceipt(each);
    CBackendLogManager::Instance()->InsertLog_Receipt();
}

StoreListener::Processing CStoreIAP::PurchaseDelivered(const std::string& productId,
                                                       const std::string& receipt) {
    const std::vector<StoreReceipt> receipts = service.Validate(receipt);
    // Complete closes the purchase in the store although nothing was given, and PurchaseFailed
    // releases whoever waits for this product.
    if (receipts.empty()) {
        log.Warning("Invalid receipt, not unlocking content " + productId);
        PurchaseFailed(productId, "invalid receipt");
        return Processing::Complete;
    }
    const StoreReceipt& last = receipts.back();
    // The second field is the id by which SettlingRoad recognises a repeated delivery, so the same
    // purchase must get the same id each time: Google's order id, else Apple's original
    // transaction id, else the general one.
    HandlePaid({productId,
                last.google  ? last.google->orderId
                : last.apple ? last.apple->originalTransactionId
                             : last.transactionId,
                receipt});
    // Pending keeps the purchase open until Confirm; Complete would close it before it is given
    // and saved.
    return Processing::Pending;
}

void CStoreIAP::PurchaseFailed(const std::string& productId, const std::string& reason) {
    log.Message(productId + " 구매과정에서 " + reason + " 발생");
    EndRequestOf(productId);
}

}  // namespace lamp
