#pragma once
#include <optional>
#include <string>
#include <vector>

#include "lampwright/store/CIAPManager.h"
#include "services/BackendClient.h"

namespace lamp {

std::vector<std::string> CashProducts();  // of both shop charts

// What the ways to all phone stores have in common: a purchase that was paid is checked by the backend,
// given, saved, and only then confirmed. Until it is confirmed the store delivers it again with every start,
// so that nothing is lost and nothing given twice, wherever the process or the connection ends. What is
// delivered before the battle scene stands waits for it.
class SettlingRoad : public StoreRoad, public std::enable_shared_from_this<SettlingRoad> {
 public:
    void Initialise() override;
    void Purchase(const CShopItemData& row, PurchaseResult result) override;
    void Settle() override;

 protected:
    struct Paid {
        std::string productId;
        std::string purchaseId;  // no other purchase has the same
        std::string receipt;
    };
    virtual void Connect() = 0;  // the store then tells of what is paid and not confirmed
    virtual bool Begin(const std::string& productId) = 0;  // false: the store cannot sell it now
    virtual std::optional<BackendRequest> Check(const Paid&) const { return {}; }  // none: nobody is asked
    virtual void HandleAccepted(const Paid&) {}  // by the backend, before it is given
    virtual void Confirm(const Paid& paid) = 0;

    void HandlePaid(const Paid& paid);  // the store may say so any number of times
    void EndRequest(bool isPaid, const std::string& purchaseId = "");
    void EndRequestOf(const std::string& productId);  // without a purchase; others go on

 private:
    void Settle(const Paid& paid);
    void HandleChecked(const Paid& paid, const BackendAnswer& answer);
    void Give(const Paid& paid);
    void ConfirmOnceSaved(const Paid& paid);
    void Close(const Paid& paid);
    void SettleLater();

    std::vector<Paid> open;  // paid, and not confirmed yet
    std::vector<std::string> underCheck;
    std::string requestedProduct;  // empty: nobody waits
    PurchaseResult requester;
    int requests = 0;
    bool isSettlingLater = false;
};

}  // namespace lamp
