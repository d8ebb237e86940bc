/*
 * Brings popups and the main screen into chosen states for samples. Each function receives a ready
 * object and drives it through its public methods, with amounts computed here instead of earned in
 * play. In the popup samples Setup comes before tabs, items or touches.
 */
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/CUIInGameOfflineRewardPopup.h"
#include "lampwright/ui/main/CUIInGameOwnedGoodsPopup.h"
#include "lampwright/ui/main/CUIInGamePowerSaveModePopup.h"
#include "lampwright/ui/main/CUIInGameStagePopup.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/main/UIInGameReceivedInfoPanel.h"

namespace lamp {

SAMPLE(UIInGameOfflineRewardPopup, [](Ref<CUIInGameOfflineRewardPopup> popup) {
    // Seven hours, 25200 seconds; the rewards and the popup are given the same length.
    float seconds = 7 * 3600;
    popup->Setup(seconds, GetOfflineRewardItems(seconds, 120));
})

SAMPLE(UIInGameStagePopup, [](Ref<CUIInGameStagePopup> popup) { popup->Setup(); })
SAMPLE(UIInGameStagePopup.Elsewhere, [](Ref<CUIInGameStagePopup> popup) {
    popup->Setup();
    popup->OnClickMenuButtons(2);
})

SAMPLE(UIInGameOwnedGoodsPopup, [](Ref<CUIInGameOwnedGoodsPopup> popup) { popup->Setup(); })

SAMPLE(UIInGamePowerSaveModePopup, [](Ref<CUIInGamePowerSaveModePopup> popup) {
    // Its own layer stays lit.
    popup->Object().SetParent(&Game().SystemCanvas->Object());
    popup->Setup();
    for (const CGoodsData* goods : GoodsDataList())
        if (goods->Data_Id <= 9) popup->HandleAddItem(goods, 1234 * goods->Data_Id);
    popup->PointerDown({});
})

SAMPLE(InGameScene.Earnings, [](Ref<UIInGameManager> root) {
    const auto panel = root->InGamePanel->GetBelow<UIInGameReceivedInfoPanel>(true);
    for (const CGoodsData* goods : GoodsDataList())
        panel->HandleDropStageRewards({{goods, 1234.0 * goods->Data_Id}});
    // Pressed only after the drops have been handed over, one call for each of the goods.
    panel->OnClickShowButton();
})

SAMPLE(InGameScene.Menu,
       [](Ref<UIInGameManager> root) { root->InGamePanel->inGameExpandMenuPanel->OnClickExpandButton(); })

}  // namespace lamp
