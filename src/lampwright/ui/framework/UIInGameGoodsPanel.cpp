/*
 * Shows the icon and the owned count of one item and keeps the count current. Init finds the item
 * from its fields and listens to the item manager, Setup can change the item, and HandleAddItem
 * redraws the count when that item's amount changes. Disabled stops listening, so Enabled has to
 * draw everything again to catch up.
 */
#include "lampwright/ui/framework/UIInGameGoodsPanel.h"

#include <cmath>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIInGameGoodsPanel, Component, CountText, IconImage)
OPTIONAL_FIELDS(UIInGameGoodsPanel, itemId, goodsItemType)

void UIInGameGoodsPanel::Init() {
    if (isInitialized) return;
    isInitialized = true;
    itemManager = &Items();
    itemManager->OnAddItem.Add(this, &UIInGameGoodsPanel::HandleAddItem);
    // Either field can name the item: itemId wins if it is set, and afterwards both agree.
    if (itemId < 1)
        itemId = goodsItemType;
    else
        goodsItemType = static_cast<GoodsItemType>(itemId);
    if (itemId >= 1) itemDataBase = itemManager->GetItemData(itemId);
}

void UIInGameGoodsPanel::Setup(const CItemDataBase* item) {
    Init();
    itemDataBase = item;
    SetActiveIconImage(itemDataBase != nullptr);
    if (!itemDataBase) return CountText->text.clear();
    ShowPicture(IconImage, AtlasType::IconAtlas, itemDataBase->Icon);
    ShowCount();
}

void UIInGameGoodsPanel::Setup(int id) {
    Init();
    Setup(itemManager->GetItemData(id));
}

void UIInGameGoodsPanel::ShowCount() {
    count = itemManager->GetItemCount(itemDataBase);
    constexpr double rounding = 1e-6;
    // A count that is a hair too low must not lose a whole unit: 2.9999999 shows as 3, while 2.5
    // still shows as 2.
    CountText->text = CGameUtils::ToCurrencyString(std::floor(count + rounding));
}

void UIInGameGoodsPanel::HandleAddItem(const CItemDataBase* item, double quantity) {
    constexpr double notWorthDrawing = 0.001;
    if (!itemDataBase || !item || itemDataBase->Data_Id != item->Data_Id) return;
    if (itemDataBase->Data_Id >= 1 && std::abs(quantity) > notWorthDrawing) ShowCount();
}

void UIInGameGoodsPanel::Started() {
    Init();
    Setup(itemDataBase);
}

void UIInGameGoodsPanel::Enabled() {
    // Before Init there is nothing to listen to; Started sees to it.
    if (!itemManager) return;
    itemManager->OnAddItem.Add(this, &UIInGameGoodsPanel::HandleAddItem);
    Setup(itemDataBase);
}

void UIInGameGoodsPanel::Disabled() {
    if (itemManager) itemManager->OnAddItem.Remove(this, &UIInGameGoodsPanel::HandleAddItem);
}

}  // namespace lamp
