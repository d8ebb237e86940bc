/*
 * Takes a paid purchase from the store's delivery to its confirmation. HandlePaid puts it in the
 * open list, Settle has it checked, Give hands it out, ConfirmOnceSaved waits for the save, and
 * Close confirms it and takes it off the list. Whoever pressed the buy button is tracked apart
 * from this by requestedProduct, so a purchase can go on after its requester has gone. Delayed
 * callbacks hold weak pointers and do nothing once the road is gone.
 */
#include "lampwright/store/SettlingRoad.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/ShopRecords.h"
#include "services/Later.h"

namespace lamp {

constexpr float longestPurchase = 600, untilNextTry = 60;  // seconds

std::vector<std::string> CashProducts() {
    std::vector<std::string> products;
    // A product sold in several rows, or in both charts, is listed once.
    const auto add = [&](const CShopItemData& row) {
        if (row.Price_Type == PriceType::Cash && !row.Product_Name.empty() &&
            std::ranges::count(products, row.Product_Name) == 0)
            products.push_back(row.Product_Name);
    };
    for (const CShopItemData* row : ShopItemDataList()) add(*row);
    for (const CEventShopData* row : EventShopDataList()) add(*row);
    return products;
}

// Who has asked before is gone with his scene.
void SettlingRoad::Initialise() {
    requestedProduct.clear();
    Connect();
}

// A store that never answers keeps nobody from buying again: what it delivers later is given then.
void SettlingRoad::Purchase(const CShopItemData& row, PurchaseResult result) {
    // Set before Begin, so that a store answering from within it finds the request.
    requestedProduct = row.Product_Name;
    requester = std::move(result);
    const int request = ++requests;
    if (!Begin(requestedProduct)) return EndRequest(false);
    CallLater(longestPurchase, [weak = weak_from_this(), request] {
        // The number keeps an old timer from ending a newer request: the timer of request 3 does
        // nothing once requests is 4.
        if (const auto self = weak.lock(); self && self->requests == request) self->EndRequest(false);
    });
}

void SettlingRoad::EndRequest(bool isPaid, const std::string& purchaseId) {
    if (requestedProduct.empty()) return;
    // The product is cleared before the callback runs, so the callback may start another purchase.
    requester.Take()(isPaid, std::exchange(requestedProduct, ""), purchaseId);
}

void SettlingRoad::EndRequestOf(const std::string& productId) {
    if (productId == requestedProduct) EndRequest(false);
}

void SettlingRoad::HandlePaid(const Paid& paid) {
    if (std::ranges::count(open, paid.purchaseId, &Paid::purchaseId) > 0) return;
    open.push_back(paid);
    Settle(paid);
}

void SettlingRoad::Settle() {
    // Works on a copy, because Close may erase from the open list during the loop.
    for (const Paid& paid : std::vector(open)) Settle(paid);
}

void SettlingRoad::Settle(const Paid& paid) {
    // Without a handler for late purchases the purchase stays open until Settle is called again;
    // one under check is not sent twice.
    if (!CIAPManager::Instance()->OnLatePurchase || std::ranges::count(underCheck, paid.purchaseId) > 0)
        return;
    // It was given earlier but not confirmed, so only saving and confirming remain.
    if (UserShopData()->IsSettled(paid.purchaseId)) {
        EndRequestOf(paid.productId);
        return ConfirmOnceSaved(paid);
    }
    const std::optional<BackendRequest> check = Check(paid);
    if (!check) return Give(paid);
    underCheck.push_back(paid.purchaseId);
    backend.Send(*check, [weak = weak_from_this(), paid](const BackendAnswer& answer) {
        if (const auto self = weak.lock()) self->HandleChecked(paid, answer);
    });
}

// Only a definite answer decides.
void SettlingRoad::HandleChecked(const Paid& paid, const BackendAnswer& answer) {
    std::erase(underCheck, paid.purchaseId);
    if (answer.success) {
        HandleAccepted(paid);
        return Give(paid);
    }
    log.Warning(paid.productId + ": the receipt was not accepted, " + answer.Text());
    // A refused receipt is closed without giving anything. After any other failure the purchase
    // stays open and is tried again in 60 seconds, though its requester is already told that it
    // failed.
    const bool isRefused = answer.statusCode == "400";
    if (isRefused) Close(paid);
    EndRequestOf(paid.productId);
    if (!isRefused) SettleLater();
}

void SettlingRoad::Give(const Paid& paid) {
    const Ref<CIAPManager> front = CIAPManager::Instance();
    const CShopItemData* row = front->FindProduct(paid.productId);
    if (!front->OnLatePurchase || !row) return;
    Records().GiveOnce(paid.purchaseId, [&] {
        // A purchase that arrives after its request has timed out no longer matches, and goes to
        // the late handler.
        if (paid.productId == requestedProduct)
            EndRequest(true, paid.purchaseId);
        else
            front->OnLatePurchase(row);
    });
    ConfirmOnceSaved(paid);
}

void SettlingRoad::ConfirmOnceSaved(const Paid& paid) {
    // Confirming before the save could lose the purchase: the store would not deliver it again if
    // the process ended in between.
    Records().SaveUserDatasImmediately(SaveDataType::All, [weak = weak_from_this(), paid](bool isSaved) {
        const auto self = weak.lock();
        if (!self) return;
        isSaved ? self->Close(paid) : self->SettleLater();
    });
}

void SettlingRoad::Close(const Paid& paid) {
    std::erase_if(open, [&](const Paid& each) { return each.purchaseId == paid.purchaseId; });
    Confirm(paid);
    UserShopData()->HandleConfirmed(paid.purchaseId);
}

void SettlingRoad::SettleLater() {
    // One timer serves all open purchases, however many fail meanwhile.
    if (std::exchange(isSettlingLater, true)) return;
    CallLater(untilNextTry, [weak = weak_from_this()] {
        const auto self = weak.lock();
        if (!self) return;
        // Cleared before Settle, so that a new failure can start the next timer.
        self->isSettlingLater = false;
        self->Settle();
    });
}

}  // namespace lamp
