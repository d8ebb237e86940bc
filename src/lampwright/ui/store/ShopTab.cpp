/*
 * Fills a tab with the rows that the derived class offers and sells the one that is clicked. After
 * a sale Setup runs again, which renews the limits and moves a row that is now used up to the end.
 */
#include "lampwright/ui/store/ShopTab.h"

#include <algorithm>

#include "engine/base/Application.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(ShopTab, CUIPanelBase, shopCards)

void ShopTab::Setup() {
    Rows rows = RowsOnSale();
    // Stable, so both groups keep their order: A, B, C with B used up becomes A, C, B.
    std::ranges::stable_partition(rows, [](const CShopItemData* row) { return !IsUsedUp(*row); });
    FillCards(shopCards, rows, [](ShopCard& card, const CShopItemData* row) { card.Setup(row); });
    ListenToEach(shopCards, this, &ShopTab::OnClickShopCards);
}

ShopTab::Rows ShopTab::PackagesOf(Rows rows, std::optional<PurchaseLimitType> period) {
    std::erase_if(rows, [period](const CShopItemData* row) {
        // A row without a version is never too new.
        const bool isTooNew =
            !row->Version.empty() && !CGameUtils::CompareVersion(application.Version(), row->Version);
        return isTooNew || (period && row->Purchase_Limit_Type != *period);
    });
    return rows;
}

void ShopTab::OnClickShopCards(int card) {
    Sell(*shopCards[card]->shopItemData, HowMany(), {this, [this] { Setup(); }});
}

}  // namespace lamp
