/*
 * Takes a row from the press of a button to the rewards on the screen. Sell chooses the way by the
 * kind of price, and each way ends in Deliver, which books the purchase, saves it and shows it.
 * `sold` is called only when Deliver succeeds. The callbacks belong to managers rather than to the
 * selling screen, so a purchase can finish after that screen has closed.
 */
#include "lampwright/ui/store/ShopSale.h"

#include <limits>

#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/items/ShopPurchases.h"
#include "lampwright/store/CAdsManager.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"
#include "lampwright/ui/store/CUIInGamePurchaseCheckPopup.h"

namespace lamp {

int RemainingPurchases(const CShopItemData& row) {
    // The largest int stands for no limit, so callers can compare it with a count without a
    // special case.
    if (row.Purchase_Limit_Type == PurchaseLimitType::None) return std::numeric_limits<int>::max();
    return row.Purchase_Limit_Value - ToInt(Items().GetItemCount(&row));
}

void ShowBought(const std::vector<CRewardDataBase>& rewards, const CSuddenShopData* package) {
    if (rewards.empty()) {  // a right, such as a pass
        OfferPackage(package);
        return;
    }
    const Ref<CUIRewardPopup> popup = Open<CUIRewardPopup>();
    if (!popup) return;
    popup->ShowRewards(rewards);
    // The offer waits until the rewards are closed.
    if (package) popup->OnClosePopup = {UIInGameManager::Instance(), [package] { OfferPackage(package); }};
}

// Limits hold at the moment of paying; money that was taken is never taken for nothing.
bool Deliver(const CShopItemData& row, int count) {
    // With two left, a wish for three is refused as a whole, not cut down to two. Rows sold for
    // money pass over this check.
    if (row.Price_Type != PriceType::Cash && RemainingPurchases(row) < count) return false;
    std::vector<CRewardDataBase> rewards;
    if (!PurchaseShopItem(&row, count, rewards)) return false;
    // Stands before the save, so that whatever it records is stored together with the purchase.
    const CSuddenShopData* package = Offers().CheckOpenNewSuddenShopItem(&row);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    ShowBought(rewards, package);
    return true;
}

// Who wanted to deliver it himself may be gone by then.
void Pay(const CShopItemData& row, Action<> paid) {
    const Ref<CIAPManager> front = CIAPManager::Instance();
    // The row is captured by reference and must outlive the payment. If `paid` is empty when the
    // answer comes, a single one is delivered instead.
    front->PurchaseProduct(row, {front, [&row, paid](bool isPaid, const std::string&, const std::string&) {
                                     if (isPaid) paid ? paid() : void(Deliver(row, 1));
                                 }});
}

static void PayAndDeliver(const CShopItemData& row, int count, const Action<>& sold) {
    // Tied to the manager so that the count survives the screen: if this action were gone, Pay
    // would fall back to delivering one, even where three were asked for.
    Pay(row, {CIAPManager::Instance(), [&row, count, sold] {
                  if (Deliver(row, count)) sold();
              }});
}

static void SellForGoods(const CShopItemData& row, Amount amount, const Action<>& sold) {
    const CItemDataBase* goods = Items().GetItemData(row.Price_Type_Id);
    if (!goods) return;
    // Compares with the price of one: 250 against a price of 100 goes on, and how many is asked
    // afterwards.
    if (Items().GetItemCount(goods) < row.Price_Value) return AlertText("Msg_NotEnoughMaterial");
    if (amount == Amount::One) return PayAndDeliver(row, 1, sold);
    if (const auto popup = Open<CUIInGamePurchaseCheckPopup>(row))
        popup->OnPurchase = {popup, [&row, sold](int count) { PayAndDeliver(row, count, sold); }};
}

static void SellForAdvertisement(const CShopItemData& row, const Action<>& sold) {
    const Ref<CAdsManager> advertisements = CAdsManager::Instance();
    // There is one place for the reward handler, so a second press must not replace the one that
    // the running advertisement will call.
    if (advertisements->IsShowing()) return;
    advertisements->OnUserEarnedRewardAction = {advertisements, [&row, sold] {
                                                    if (Deliver(row, 1)) sold();
                                                }};
    advertisements->ShowRewardedAd();
}

void Sell(const CShopItemData& row, Amount amount, Action<> sold) {
    if (IsUsedUp(row)) return;
    // Rows for money and free rows take the last branch, as does a goods row that names no goods.
    if (row.Price_Type == PriceType::Goods && row.Price_Type_Id > 0)
        SellForGoods(row, amount, sold);
    else if (row.Price_Type == PriceType::AD)
        SellForAdvertisement(row, sold);
    else
        PayAndDeliver(row, 1, sold);
}

}  // namespace lamp
