/*
 * Asks how many of a shop row to buy and hands the number to OnPurchase, without taking the price
 * itself. Setup fixes the price for one and the limits of the count, and ShowCount keeps the total
 * on the button in step with it.
 */
#include "lampwright/ui/store/CUIInGamePurchaseCheckPopup.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopPurchases.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/store/ShopSale.h"

namespace lamp {

DESCRIBE(CUIInGamePurchaseCheckPopup, CountPopup, titleText, cancelButton, purchaseButton)

void CUIInGamePurchaseCheckPopup::Created() {
    cancelButton->onClick.Add(this, &CountPopup::OnClickCloseButton);
    purchaseButton->Button()->onClick.Add(this, &CUIInGamePurchaseCheckPopup::OnClickPurchaseButton);
    CountPopup::Created();
}

void CUIInGamePurchaseCheckPopup::Setup(const CShopItemData& shopItemData) {
    needItemData = {Items().GetItemData(shopItemData.Price_Type_Id), shopItemData.Price_Value};
    // The price is divided by further down, so it must be above zero.
    if (!needItemData.ItemData || needItemData.Count <= 0) return;
    titleText->text = Localized(shopItemData.TextCode_Name);
    uiInGamePopupItemPanel->Setup(needItemData.ItemData);
    ShowRewards(ContentsOf(shopItemData, 1));
    const int affordable = ToInt(Items().GetItemCount(needItemData.ItemData) / needItemData.Count);
    // With 1000 held, a price of 200 and 3 purchases left, 5 are affordable but the limit is 3. A
    // negative remainder counts as 0, since clamp needs its upper bound not to lie below the
    // lower.
    maxCount = std::clamp(affordable, 0, std::max(RemainingPurchases(shopItemData), 0));
    // Falls to 0 when none can be bought.
    minCount = std::min(maxCount, 1.0);
    ShowCount(minCount);
}

void CUIInGamePurchaseCheckPopup::ShowCount(double count) {
    CountPopup::ShowCount(count);
    purchaseButton->ShowPrice(needItemData.ItemData, Localized("Name_Buy"), needItemData.Count * count);
}

void CUIInGamePurchaseCheckPopup::OnClickPurchaseButton() {
    if (!needItemData.ItemData) return;
    // Asked again at the tap, as the goods may have changed since Setup.
    if (Items().GetItemCount(needItemData.ItemData) < needItemData.Count * curCount)
        return AlertText("Msg_NotEnoughMaterial");
    if (curCount >= 1) OnPurchase.Take()(ToInt(curCount));
    OnClickCloseButton();
}

}  // namespace lamp
