#pragma once
#include "lampwright/items/OwnedItems.h"

namespace lamp {

// What the shops tell without being opened: whether something can be taken for free, and which packages are
// on offer for a while.
class ShopOffers : public OwnedItems {
 public:
    std::vector<CInGameSuddenShopItemData> OpenSuddenShopItemDataList;
    std::map<ShopType, bool> bCanReceiveShopReward;
    Event<> OnChangeSuddenShopItem;
    Event<ShopType> OnChangeReceiveShopReward;

    void CheckCanReceiveShopReward(ShopType shopType);
    void CheckCanReceiveAllShopReward();
    void ResetPurchasedLimitShopItems(const DateTime& now);  // of periods that are over

    // Offers the package of this level; none when there is none, or when its time was over before.
    const CSuddenShopData* CheckOpenNewSuddenShopItem(int characterLevel);
    void HandleCheckOpenSuddenShopItemDataList();  // each frame, while a package is on offer

 protected:
    void SetupSuddenShopItems();
    void ReleaseOffers();

 private:
    bool IsOnOffer(const CInGameSuddenShopItemData& offer) const;
    void WatchOffers();
};

}  // namespace lamp
