#include "lampwright/ui/framework/UIInGamePopupItemPanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIInGamePopupItemPanel, Component, iconImage, countText)

void UIInGamePopupItemPanel::Setup(const CItemDataBase* _itemDataBase) {
    if (!_itemDataBase) return;
    if (!itemDataBase || itemDataBase->Data_Id != _itemDataBase->Data_Id) {
        itemDataBase = _itemDataBase;
        ShowPicture(iconImage, AtlasType::IconAtlas, itemDataBase->Icon);
    }
    if (!itemManager) {
        itemManager = &Items();
        itemManager->OnAddItem.Add(this, &UIInGamePopupItemPanel::HandleAddItem);
    }
    ReadCount();
}

void UIInGamePopupItemPanel::SetMaxCount(double _dMaxCount) {
    dMaxCount = _dMaxCount;
    ShowCount();
}

void UIInGamePopupItemPanel::ReadCount() {
    dCurCount = itemManager->GetItemCount(itemDataBase);
    ShowCount();
}

void UIInGamePopupItemPanel::ShowCount() {
    countText->text = CGameUtils::ToCurrencyString(dCurCount);
    if (dMaxCount > 0) countText->text += "/" + CGameUtils::ToCurrencyString(dMaxCount);
}

void UIInGamePopupItemPanel::HandleAddItem(const CItemDataBase* _itemDataBase, double) {
    if (_itemDataBase && itemDataBase && _itemDataBase->Data_Id == itemDataBase->Data_Id) ReadCount();
}

void UIInGamePopupItemPanel::Enabled() {
    if (!itemManager) return;
    itemManager->OnAddItem.Add(this, &UIInGamePopupItemPanel::HandleAddItem);
    Setup(itemDataBase);
}

void UIInGamePopupItemPanel::Disabled() {
    if (itemManager) itemManager->OnAddItem.Remove(this, &UIInGamePopupItemPanel::HandleAddItem);
}

}  // namespace lamp
