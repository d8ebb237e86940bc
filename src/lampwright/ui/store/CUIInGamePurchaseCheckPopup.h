#pragma once
#include "lampwright/ui/framework/CountPopup.h"
#include "lampwright/ui/framework/ItemCards.h"

namespace lamp {

struct CShopItemData;

// How many of a row that is sold for goods? It tells the chosen count; buying is up to who asked.
class CUIInGamePurchaseCheckPopup : public CountPopup {
 public:
    Ref<Text> titleText;
    Ref<Button> cancelButton;
    Ref<UIInGameItemButton> purchaseButton;
    CDropItemData needItemData;  // for one
    Action<int> OnPurchase;

    using CBasicPopup::Setup;
    void Setup(const CShopItemData& shopItemData);
    void OnClickPurchaseButton();

    void Created() override;
    void Release() override { OnPurchase = {}; }

 private:
    void ShowCount(double count) override;
};

}  // namespace lamp
