/*
 * Spreads the tabs of the shop over two panels, one for packages and one for single items. Setup
 * tells both which type of shop is on show, and GetPanel picks between them by the same type. The
 * panels choose their rows from the chart anew on each call of RowsOnSale, so a limit that has
 * been reached takes effect with the next Setup.
 */
#include "lampwright/ui/store/CUIInGameShopPopup.h"

#include <algorithm>

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/items/ShopPurchases.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(CUIInGameShopPopup, CTabbedPopup, packageItemPanel, singleItemPanel)
DESCRIBE(CUIInGameShopPopup_PackageItemPanel, ShopTab, list, menuButtons, menuPanel, shortCutButton)
DESCRIBE(CUIInGameShopPopup_SingleItemPanel, ShopTab, list, receiveAllButton)

void CUIInGameShopPopup::Created() {
    FollowingScreen::Created();
    Follow(Offers(), &ShopOffers::OnChangeReceiveShopReward,
           &CUIInGameShopPopup::HandleChangeReceiveShopReward);
}

void CUIInGameShopPopup::Setup() {
    // Comes before the base Setup, since the panels decide by this type what they list and which
    // buttons they show.
    packageItemPanel->shopType = singleItemPanel->shopType = CurShopType();
    FollowingScreen::Setup();
}

Ref<CUIPanelBase> CUIInGameShopPopup::GetPanel() const {
    // Depends on the order of the shop types: all up to Jewel belong to the package panel.
    if (CurShopType() <= ShopType::Jewel) return packageItemPanel;
    return singleItemPanel;
}

bool CUIInGameShopPopup::HasRedDot(int tab) const {
    const auto& gifts = Offers().canReceiveShopReward;
    // Tabs count from 0 and shop types from 1, so tab 0 looks up type 1. A type that isn't in the
    // map has no dot, and find adds no entry for it.
    const auto gift = gifts.find(static_cast<ShopType>(tab + 1));
    return gift != gifts.end() && gift->second;
}

// Where nothing stands below the list, it takes that room too.
static void EndAbove(const Ref<Rect>& list, bool hasFoot) {
    constexpr float heightOfFoot = 100;
    list->SetInsets({.bottom = hasFoot ? heightOfFoot : 0});
}

void CUIInGameShopPopup_PackageItemPanel::Created() {
    ListenToEach(menuButtons, this, &CUIInGameShopPopup_PackageItemPanel::OnClickMenuButtons);
    shortCutButton->onClick.Add(this, &CUIInGameShopPopup_PackageItemPanel::OnClickShortCutButton);
}

void CUIInGameShopPopup_PackageItemPanel::Setup() {
    ShopTab::Setup();
    menuPanel->Object().SetActive(shopType == ShopType::Package);
    ShowChoice(menuButtons, menuIdx);
    // The buttons stand in the order of the purchase limits, which start at 1 here: button 0 asks
    // for limit 1.
    for (int i = 0; i < static_cast<int>(menuButtons.size()); ++i)
        menuButtons[i]->SetActiveRedDot(HasGift(static_cast<PurchaseLimitType>(i + 1)));
    shortCutButton->Object().SetActive(LeadsToEvent());
    // The foot is kept for either the menu or the shortcut; without both, the list reaches down to
    // the bottom.
    EndAbove(list, shopType == ShopType::Package || LeadsToEvent());
}

ShopTab::Rows CUIInGameShopPopup_PackageItemPanel::RowsOnSale() const {
    // Stays empty outside the package type, where no period is chosen and the menu is hidden.
    std::optional<PurchaseLimitType> period;
    if (shopType == ShopType::Package) period = static_cast<PurchaseLimitType>(menuIdx + 1);
    return PackagesOf(OpenRows(ShopItemDataList(), shopType), period);
}

bool CUIInGameShopPopup_PackageItemPanel::HasGift(PurchaseLimitType period) const {
    // Looks at the rows of every period, not just the chosen one, so that a button can show a gift
    // behind it before it is tapped.
    const Rows rows = OpenRows(ShopItemDataList(), shopType);
    return std::ranges::any_of(rows, [period](const CShopItemData* row) {
        return row->Price_Type == PriceType::Free && row->Purchase_Limit_Type == period && !IsUsedUp(*row);
    });
}

void CUIInGameShopPopup_PackageItemPanel::OnClickMenuButtons(int idx) {
    // Scrolls back only when the period changes; tapping the same one again keeps the place.
    if (std::exchange(menuIdx, idx) != idx) list->Get<ScrollView>()->Rewind();
    Setup();
}

bool CUIInGameShopPopup_PackageItemPanel::LeadsToEvent() const {
    const CEventData* event = CSpecialEventManager::Instance()->curEventData;
    const DateTime now = ServerClock().GetCurrentDateTime();
    // The event is checked for null before its times are read. Both the first and the last moment
    // count as within it.
    return shopType <= ShopType::Package && event && event->StartTime <= now && now <= event->EndTime;
}

void CUIInGameShopPopup_PackageItemPanel::OnClickShortCutButton() {
    // The event may have ended while the button was still on show.
    if (!LeadsToEvent()) return;
    constexpr int packages = 6;
    const Ref<CBasicPopup> popup =
        OpenScreen(UIInGameManager::Instance()->SubPopupPanel, "UIInGameSpecialEventPopup");
    if (auto* tabs = dynamic_cast<PopupWithTabs*>(popup.Get())) tabs->OnClickMenuButtons(packages);
    // Comes last, so that nothing of this panel is used after its popup has been told to close.
    CPopupManager::Instance()->ClosePopup<CUIInGameShopPopup>();
}

void CUIInGameShopPopup_SingleItemPanel::Created() {
    receiveAllButton->onClick.Add(this, &CUIInGameShopPopup_SingleItemPanel::OnClickReceiveAllButton);
}

void CUIInGameShopPopup_SingleItemPanel::Setup() {
    // Has to run first, because the test below goes through the cards.
    ShopTab::Setup();
    receiveAllButton->Object().SetActive(shopType == ShopType::AD);
    EndAbove(list, shopType == ShopType::AD);
    // Hidden cards are still in the list and must not count, or one left from a longer tab could
    // keep the button lit.
    const bool isAnyLeft = std::ranges::any_of(
        shopCards, [](const Ref<ShopCard>& card) { return card->Object().IsActive() && !card->IsLock(); });
    SetGrey(receiveAllButton, !isAnyLeft || !UserAdBuffData()->AdSkip);
}

ShopTab::Rows CUIInGameShopPopup_SingleItemPanel::RowsOnSale() const {
    return OpenRows(ShopItemDataList(), shopType);
}

void CUIInGameShopPopup_SingleItemPanel::OnClickReceiveAllButton() {
    if (!UserAdBuffData()->AdSkip) return AlertText("Msg_NeedAdSkip");
    std::vector<CRewardDataBase> rewards;
    // Takes all that remains of a row at once: with 3 left, one call buys 3. The rewards of all
    // rows gather in one list, so there is one save and one popup for the lot.
    for (const CShopItemData* row : RowsOnSale())
        if (row->Price_Type == PriceType::AD && !IsUsedUp(*row))
            PurchaseShopItem(row, RemainingPurchases(*row), rewards);
    // When every row is used up, there is nothing to save or show.
    if (rewards.empty()) return;
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    ShowBought(rewards);
    // Runs after the purchases, so that the button turns grey once nothing is left.
    Setup();
}

}  // namespace lamp
