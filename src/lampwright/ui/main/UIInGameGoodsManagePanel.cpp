/*
 * Fills a strip with one small panel for each kind of goods whose Sort is above zero, and opens a
 * popup from the strip's button. Setup may run again: the chart is read only while goodsDatas is
 * empty, and panels made earlier are used again.
 */
#include "lampwright/ui/main/UIInGameGoodsManagePanel.h"

#include <algorithm>

#include "engine/ui/Layout.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(UIInGameGoodsManagePanel, Component, goodsExpandButton, expandGoodsPanel, prefObj)

void UIInGameGoodsManagePanel::Created() {
    isGoodsPanelExpanded = false;
    expandGoodsPanel->Object().SetActive(false);
    goodsExpandButton->onClick.Add(this, &UIInGameGoodsManagePanel::OnClickGoodsExpandButton);
    Vector3 scale = goodsExpandButton->Object().LocalScale();
    scale.y = isGoodsPanelExpanded ? -1 : 1;
    goodsExpandButton->Object().SetLocalScale(scale);
}

void UIInGameGoodsManagePanel::Setup() {
    if (goodsDatas.empty())
        for (const CGoodsData* goods : GoodsDataList())
            if (goods->Sort > 0) goodsDatas.push_back(goods);

    const size_t panelsBefore = uiInGameGoodsPanelList.size();
    // Copies are added but not destroyed. With 5 goods and 3 panels two copies are made; were
    // there more panels than goods, the loop below would switch off the rest.
    while (uiInGameGoodsPanelList.size() < goodsDatas.size())
        uiInGameGoodsPanelList.push_back(SceneObject::Copy(prefObj, &expandGoodsPanel->Object()));
    for (size_t i = 0; i < uiInGameGoodsPanelList.size(); ++i) {
        const bool isUsed = i < goodsDatas.size();
        if (isUsed) uiInGameGoodsPanelList[i]->Setup(goodsDatas[i]);
        uiInGameGoodsPanelList[i]->Object().SetActive(isUsed);
    }
    // The layout has to be built anew only when children were added.
    if (uiInGameGoodsPanelList.size() > panelsBefore) Rebuild(expandGoodsPanel);
}

void UIInGameGoodsManagePanel::OnClickGoodsExpandButton() {
    OpenScreen(UIInGameManager::Instance()->SubPopupPanel, "UIInGameOwnedGoodsPopup");
}

}  // namespace lamp
