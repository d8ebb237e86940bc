/*
 * Sets the header's icon and hands items to its row of goods counters. The counters start hidden
 * and appear once ShowGoods or SetInGameGoodsPanel gives them an item.
 */
#include "lampwright/ui/framework/UIInGameTitlePanel.h"

#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(UIInGameTitlePanel, Component, titleText, closeButton)
OPTIONAL_FIELDS(UIInGameTitlePanel, titleIconImage, goodsPanel, inGameGoods, icon)

void UIInGameTitlePanel::Created() {
    if (!icon.empty()) titleIconImage->SetPictureByName(icon);
    for (const auto& goods : inGameGoods)
        if (goods) goods->Object().SetActive(false);
}

void UIInGameTitlePanel::ShowGoods(const std::vector<int>& itemIds) {
    // Goes by the counters, not the ids: with three counters and two ids the third is hidden, and
    // ids beyond the last counter are ignored.
    for (size_t i = 0; i < inGameGoods.size(); ++i) {
        const CItemDataBase* goods = i < itemIds.size() ? Items().GetItemData(itemIds[i]) : nullptr;
        SetInGameGoodsPanel(static_cast<int>(i), goods);
        // Needed for hiding, since SetInGameGoodsPanel returns early on a null item and leaves the
        // counter as it was.
        SetActiveGoodsPanel(static_cast<int>(i), goods != nullptr);
    }
}

// An index out of range gives an empty reference, which both callers here check for.
Ref<UIInGameGoodsPanel> UIInGameTitlePanel::GetUIInGameGoodsPanel(int idx) const {
    return idx >= 0 && idx < static_cast<int>(inGameGoods.size()) ? inGameGoods[idx]
                                                                  : Ref<UIInGameGoodsPanel>();
}

void UIInGameTitlePanel::SetActiveGoodsPanel(int idx, bool isActive) {
    if (const auto goods = GetUIInGameGoodsPanel(idx)) goods->Object().SetActive(isActive);
}

void UIInGameTitlePanel::SetInGameGoodsPanel(int idx, const CItemDataBase* itemData,
                                             bool isGoodsPanelActive) {
    const auto goods = GetUIInGameGoodsPanel(idx);
    if (!goods || !itemData) return;
    goods->Setup(itemData);
    SetActiveGoodsPanel(idx, isGoodsPanelActive);
}

}  // namespace lamp
