/*
 * Shows the icon of one item and how many of it the player owns. Setup chooses the item and
 * ShowCount reads the total from the item manager. While enabled, the panel listens for added
 * items.
 */
#include "lampwright/ui/main/UIInGameGoodsPanel.h"

#include "lampwright/core/CGameManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIInGameGoodsPanel, Component, CountText, IconImage)

void UIInGameGoodsPanel::Setup(const CItemDataBase* _itemDataBase) {
    itemDataBase = _itemDataBase;
    SetActiveIconImage(itemDataBase != nullptr);
    // With no item the text is emptied, and ShowCount is not reached.
    if (!itemDataBase) return CountText->text.clear();
    ShowPicture(IconImage, AtlasType::IconAtlas, itemDataBase->Icon);
    ShowCount();
}

void UIInGameGoodsPanel::ShowCount() {
    count = CGameManager::Instance()->ItemManager()->GetItemCount(itemDataBase);
    CountText->text = CGameUtils::ToCurrencyString(count);
}

void UIInGameGoodsPanel::HandleAddItem(const CItemDataBase* _itemDataBase, double) {
    // The added amount is ignored and the total read anew. Items are matched by Data_Id, not by
    // address.
    if (itemDataBase && _itemDataBase && itemDataBase->Data_Id == _itemDataBase->Data_Id) ShowCount();
}

void UIInGameGoodsPanel::Enabled() {
    CGameManager::Instance()->ItemManager()->OnAddItem.Add(this, &UIInGameGoodsPanel::HandleAddItem);
    // Catches up with changes missed while disabled.
    Setup(itemDataBase);
}

void UIInGameGoodsPanel::Disabled() {
    if (const auto game = CGameManager::Instance())
        game->ItemManager()->OnAddItem.Remove(this, &UIInGameGoodsPanel::HandleAddItem);
}

}  // namespace lamp
