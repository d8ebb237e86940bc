#include "lampwright/ui/framework/UIInGameTitlePanel.h"

namespace lamp {

DESCRIBE(UIInGameTitlePanel, Component, titleText, closeButton)
OPTIONAL_FIELDS(UIInGameTitlePanel, titleIconImage, goodsPanel, inGameGoods)

void UIInGameTitlePanel::Init() {
    if (bInitialized) return;
    bInitialized = true;
    for (const auto& goods : inGameGoods)
        if (goods) goods->Object().SetActive(false);
}

Ref<UIInGameGoodsPanel> UIInGameTitlePanel::GetUIInGameGoodsPanel(int idx) const {
    return idx >= 0 && idx < static_cast<int>(inGameGoods.size()) ? inGameGoods[idx]
                                                                  : Ref<UIInGameGoodsPanel>();
}

void UIInGameTitlePanel::SetActiveGoodsPanel(int idx, bool bActive) {
    if (const auto goods = GetUIInGameGoodsPanel(idx)) goods->Object().SetActive(bActive);
}

void UIInGameTitlePanel::SetInGameGoodsPanel(int idx, const CItemDataBase* itemData, bool bActiveGoodsPanel) {
    const auto goods = GetUIInGameGoodsPanel(idx);
    if (!goods || !itemData) return;
    goods->Setup(itemData);
    SetActiveGoodsPanel(idx, bActiveGoodsPanel);
}

}  // namespace lamp
