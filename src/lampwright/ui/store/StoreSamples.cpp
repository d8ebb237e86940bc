/*
 * Opens the store's popups for samples: the shop on its various tabs, the question of how many,
 * and a timed package. The last takes the first row of the chart directly, so it needs no offer to
 * be open.
 */
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/store/CUIInGamePurchaseCheckPopup.h"
#include "lampwright/ui/store/CUIInGameShopPopup.h"
#include "lampwright/ui/store/CUIInGameSuddenPackagePopup.h"

namespace lamp {

static void ShowTab(const Ref<CUIInGameShopPopup>& popup, ShopType shop) {
    popup->Setup();
    // Tabs count from 0 and kinds of shop from 1, so the kind with value 3 is on tab 2. This is
    // the reverse of CurShopType in the popup.
    popup->OnClickMenuButtons(static_cast<int>(shop) - 1);
}

SAMPLE(UIInGameShopPopup, [](Ref<CUIInGameShopPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameShopPopup.Packages, [](Ref<CUIInGameShopPopup> popup) { ShowTab(popup, ShopType::Package); })
SAMPLE(UIInGameShopPopup.Costumes, [](Ref<CUIInGameShopPopup> popup) { ShowTab(popup, ShopType::Costume); })
SAMPLE(UIInGameShopPopup.Jewels, [](Ref<CUIInGameShopPopup> popup) { ShowTab(popup, ShopType::Jewel); })
SAMPLE(UIInGameShopPopup.Ads, [](Ref<CUIInGameShopPopup> popup) { ShowTab(popup, ShopType::AD); })
SAMPLE(UIInGameShopPopup.Mileage, [](Ref<CUIInGameShopPopup> popup) { ShowTab(popup, ShopType::Mileage); })
SAMPLE(UIInGameShopPopup.Skills, [](Ref<CUIInGameShopPopup> popup) { ShowTab(popup, ShopType::Skill); })
SAMPLE(UIInGamePurchaseCheckPopup, [](Ref<CUIInGamePurchaseCheckPopup> popup) {
    const auto& rows = ShopItemDataList();
    // The first star follows the iterator, the second the pointer to the row. The chart must hold
    // at least one row priced in goods, as the result is not compared with the end.
    popup->Setup(**std::ranges::find(rows, PriceType::Goods, &CShopItemData::Price_Type));
})
SAMPLE(UIInGameSuddenPackagePopup,
       [](Ref<CUIInGameSuddenPackagePopup> popup) { popup->Setup(SuddenShopDataList().front()); })

}  // namespace lamp
