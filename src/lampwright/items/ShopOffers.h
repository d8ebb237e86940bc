#pragma once
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Component.h"
#include "engine/base/DateTime.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/types/StoreTypes.h"

namespace lamp {

struct CUserShopItemDetailData;
struct CUserSuddenShopItemDetailData;

// A package that is on offer for a while.
struct CInGameSuddenShopItemData {
    const CSuddenShopData* suddenShopData = nullptr;
    std::shared_ptr<CUserSuddenShopItemDetailData> userSuddenShopItemDetailData;
};

// What the shops tell without being opened: whether something can be taken for free, and which packages are
// on offer for a while. Begins and ends with the bag.
class ShopOffers : public Component {
 public:
    std::vector<CInGameSuddenShopItemData> OpenSuddenShopItemDataList;
    std::map<ShopType, bool> canReceiveShopReward;
    Event<> OnChangeSuddenShopItem;
    Event<ShopType> OnChangeReceiveShopReward;

    void SetupSuddenShopItems();
    void Release();

    void CheckCanReceiveShopReward(ShopType shopType);
    void CheckCanReceiveAllShopReward();
    void ResetPurchasedLimitShopItems(const DateTime& now);  // of periods that are over
    // For one offer of any shop: true when its purchases count anew. A season ends every period.
    static bool RestartLimit(const CShopItemData& offer, CUserShopItemDetailData* bought, const DateTime& now,
                             bool isNewSeason = false);

    // Offers the package of a purchase, a cleared floor of the tower, a level or a guide quest, for its whole
    // time. None when there is none. Only a purchase brings back one whose time is over, and leaves one alone
    // that is still on offer.
    const CSuddenShopData* CheckOpenNewSuddenShopItem(const CShopItemData* bought);
    const CSuddenShopData* CheckOpenNewSuddenShopItem(const CDungeonDataBase* cleared);
    const CSuddenShopData* CheckOpenNewSuddenShopItem(int characterLevel) {
        return Offer(SuddenShopOpenType::LevelUp, characterLevel);
    }
    const CSuddenShopData* CheckOpenNewSuddenShopItemByGuideClear() {
        return Offer(SuddenShopOpenType::GuideQuestClear, {});
    }
    bool IsOpen(const CSuddenShopData& package) const;  // it is on offer
    void HandleCheckOpenSuddenShopItemDataList();       // each frame, while a package is on offer
    void Withdraw(const CShopItemData& package);        // it was bought

 private:
    const CSuddenShopData* Offer(SuddenShopOpenType trigger, std::optional<int> key);
    bool IsOnOffer(const CInGameSuddenShopItemData& offer) const;
    void WatchOffers();
};

ShopOffers& Offers();

}  // namespace lamp
