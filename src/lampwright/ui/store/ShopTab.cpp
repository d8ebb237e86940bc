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
    std::ranges::stable_partition(rows, [](const CShopItemData* row) { return !IsUsedUp(*row); });
    FillCards(shopCards, rows, [](ShopCard& card, const CShopItemData* row) { card.Setup(row); });
    ListenToEach(shopCards, this, &ShopTab::OnClickShopCards);
}

bool ShopTab::IsForThisVersion(const CShopItemData& package) {
    return package.Version.empty() || CGameUtils::CompareVersion(application.Version(), package.Version);
}

void ShopTab::OnClickShopCards(int card) {
    Sell(*shopCards[card]->shopItemData, HowMany(), {this, [this] { Setup(); }});
}

}  // namespace lamp
