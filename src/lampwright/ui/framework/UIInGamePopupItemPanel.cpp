/*
 * Shows an item's icon with the count held and, if a limit is set, the count needed. Setup binds
 * the item and, the first time, subscribes to OnAddItem; from then on Enabled and Disabled renew
 * and drop that subscription.
 */
#include "lampwright/ui/framework/UIInGamePopupItemPanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIInGamePopupItemPanel, Component, iconImage, countText)

void UIInGamePopupItemPanel::Setup(const CItemDataBase* item) {
    // A null item keeps what was shown before. The picture is set only when Data_Id changes.
    if (!item) return;
    if (!itemDataBase || itemDataBase->Data_Id != item->Data_Id) {
        itemDataBase = item;
        ShowPicture(iconImage, AtlasType::IconAtlas, itemDataBase->Icon);
    }
    if (!itemManager) {
        itemManager = &Items();
        itemManager->OnAddItem.Add(this, &UIInGamePopupItemPanel::HandleAddItem);
    }
    ReadCount();
}

void UIInGamePopupItemPanel::SetMaxCount(double limit) {
    maxCount = limit;
    ShowCount();
}

void UIInGamePopupItemPanel::ReadCount() {
    // Reads the total afresh rather than adding up the quantities reported, so missed events
    // cannot make it drift.
    curCount = itemManager->GetItemCount(itemDataBase);
    ShowCount();
}

void UIInGamePopupItemPanel::ShowCount() {
    countText->text = CGameUtils::ToCurrencyString(curCount);
    if (maxCount > 0) countText->text += "/" + CGameUtils::ToCurrencyString(maxCount);
}

void UIInGamePopupItemPanel::HandleAddItem(const CItemDataBase* item, double) {
    if (item && itemDataBase && item->Data_Id == itemDataBase->Data_Id) ReadCount();
}

void UIInGamePopupItemPanel::Enabled() {
    if (!itemManager) return;
    itemManager->OnAddItem.Add(this, &UIInGamePopupItemPanel::HandleAddItem);
    // Gains made while the panel was disabled were not heard, so the count is read again.
    Setup(itemDataBase);
}

void UIInGamePopupItemPanel::Disabled() {
    if (itemManager) itemManager->OnAddItem.Remove(this, &UIInGamePopupItemPanel::HandleAddItem);
}

}  // namespace lamp
