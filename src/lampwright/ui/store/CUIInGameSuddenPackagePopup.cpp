/*
 * Shows one timed offer at a time and sells it. The arrows and the plain opening go through
 * ShowOffer, which turns a place in the list of open offers into the chart row that Setup takes.
 * Setup finds the shop row and the player's record, which the price, the clock and the sale then
 * rely on. From then on LateFrame runs the clock and closes the popup when no time is left.
 */
#include "lampwright/ui/store/CUIInGameSuddenPackagePopup.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/items/ShopPurchases.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/store/ShopSale.h"

namespace lamp {

DESCRIBE(CUIInGameSuddenPackagePopup, CBasicPopup, characterImage, leftButton, rightButton, purchaseButton,
         titleText, remainTimeText, costText, rewardCardList)

void CUIInGameSuddenPackagePopup::Created() {
    leftButton->onClick.Add(this, &CUIInGameSuddenPackagePopup::OnClickLeftButton);
    rightButton->onClick.Add(this, &CUIInGameSuddenPackagePopup::OnClickRightButton);
    purchaseButton->onClick.Add(this, &CUIInGameSuddenPackagePopup::OnClickPurchaseButton);
    CBasicPopup::Created();
}

void CUIInGameSuddenPackagePopup::Setup(const CSuddenShopData* package) {
    suddenShopData = package;
    // Both are cleared before anything can return early, so that no shop row of the offer shown
    // before can still be sold under the new one.
    shopItemData = nullptr;
    userSuddenShopItemDetailData = nullptr;
    if (!package) return;
    ShowPicture(characterImage, AtlasType::UIAtlas, package->Icon);
    titleText->text = Localized(package->TextCode_Name);
    shopItemData = dynamic_cast<const CShopItemData*>(Items().GetItemData(package->Data_Id));
    if (!shopItemData) return;
    costText->text = CIAPManager::Instance()->GetPrice(shopItemData->Product_Name);
    CUserSuddenShopData& record = *UserSuddenShopData();
    userSuddenShopItemDetailData = record.GetUserItemDetailData(package);
    // RemainingTime counts from the OpenTimestamp in this record and takes an offer without one as
    // over, so a missing record is added and saved before the clock is first drawn.
    if (!userSuddenShopItemDetailData) {
        userSuddenShopItemDetailData = record.AddItem(package, 0);
        Records().AddSaveUserData(record, record.GetParam(package));
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    }
    FillCards(rewardCardList, ContentsOf(*shopItemData, 1),
              [](UIRewardCard& card, const CRewardDataBase& reward) { card.Setup(&reward); });
    ShowArrows();
    // Comes last because it may close the popup.
    SetRemainTimeText();
}

// A place outside the list, or an empty list, leaves the popup as it is.
void CUIInGameSuddenPackagePopup::ShowOffer(int offer) {
    const auto& offers = Offers().OpenSuddenShopItemDataList;
    if (offer >= 0 && offer < static_cast<int>(offers.size())) Setup(offers[offer].suddenShopData);
}

void CUIInGameSuddenPackagePopup::ShowArrows() {
    const auto& offers = Offers().OpenSuddenShopItemDataList;
    // The place is looked up from the row, since Setup can be given a package directly. With three
    // offers, the first has only the right arrow, the second both and the third only the left. A
    // package that is not in the list keeps the former idx.
    const auto shown = std::ranges::find(offers, suddenShopData, &CInGameSuddenShopItemData::suddenShopData);
    if (shown != offers.end()) idx = static_cast<int>(shown - offers.begin());
    const int count = static_cast<int>(offers.size());
    leftButton->Object().SetActive(idx >= 1 && idx < count);
    rightButton->Object().SetActive(idx < count - 1);
}

double CUIInGameSuddenPackagePopup::RemainingTime() const {
    if (!suddenShopData || !userSuddenShopItemDetailData) return 0;
    const int64_t opened = userSuddenShopItemDetailData->OpenTimestamp;
    // With a Limit_Time of 3600, opened at 1000 and now 1600, 3000 remain. The server's clock is
    // used, so the phone's own clock has no say.
    return suddenShopData->Limit_Time - static_cast<double>(ServerClock().GetCurrentTimeStamp() - opened);
}

void CUIInGameSuddenPackagePopup::SetRemainTimeText() {
    if (!isOpened()) return;
    const double remaining = RemainingTime();
    if (remaining > 0)
        remainTimeText->text = CGameUtils::ConvertTimeToString(static_cast<float>(remaining), 2);
    else
        CPopupManager::Instance()->ClosePopup(this);
}

void CUIInGameSuddenPackagePopup::OnClickPurchaseButton() {
    if (shopItemData && RemainingTime() >= 0) Sell(*shopItemData, Amount::One, {});
}

}  // namespace lamp
