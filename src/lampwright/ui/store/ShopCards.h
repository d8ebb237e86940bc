#pragma once
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CShopItemData;

// A row of a shop: what it is called, how often it may still be bought, and its price on the button. Bought
// out, it is locked.
class ShopCard : public Component {
 public:
    Ref<Text> nameText, purchaseLimitText;
    Ref<Image> productIconImage;
    Ref<lamp::Button> purchaseButton;
    Ref<Text> priceText;
    Ref<Image> priceIconImage, adIconImage;
    Ref<UIRedDot> uiRedDot;
    Ref<Rect> lockPanel;
    const CShopItemData* shopItemData = nullptr;
    bool isLocked = false;

    const Ref<lamp::Button>& Button() const { return purchaseButton; }
    bool IsLock() const { return isLocked; }
    virtual void Setup(const CShopItemData* shopItem);

 private:
    void ShowPrice();
};

// With all that is in it.
class UIInGameShopPackageItemCard : public ShopCard {
 public:
    Ref<ScrollView> itemListPanelScrollRect;
    std::vector<Ref<UIRewardItemCard>> rewardItemCardList;

    void Setup(const CShopItemData* shopItem) override;
};

// As one product: the thing itself where the row sells just one.
class UIInGameShopSingleItemCard : public ShopCard {
 public:
    Ref<Rect> purchaseLimitPanel;
    Ref<UIRewardCard> productRewardCard;

    void Setup(const CShopItemData* shopItem) override;
};

}  // namespace lamp
