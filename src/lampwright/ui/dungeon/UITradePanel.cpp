/*
 * Trades one kind of goods for another at a fixed rate. Setup with a row picks both goods and then
 * calls the plain Setup, which redraws only the amounts. A click trades as many whole units as the
 * player can pay for, shows the reward and redraws.
 */
#include "lampwright/ui/dungeon/UITradePanel.h"

#include <cmath>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UITradePanel, Component, curResourceCount, tradeRewardCard, fillImage, NeedTradeGoodsCount)

void UITradePanel::Created() {
    tradeRewardCard->Button()->onClick.Add(this, &UITradePanel::OnClickTradeButton);
}

static const CGoodsData* Goods(int id) {
    // Null when the item is not of the goods type, so the callers have to check.
    return dynamic_cast<const CGoodsData*>(Items().GetItemData(id));
}

void UITradePanel::Setup(const CDungeonOrcData* row) {
    dungeonOrcData = row;
    targetGoodsData = row ? Goods(row->Clear_Reward_Ids) : nullptr;
    resourceGoodsData = row ? Goods(row->Repeat_Clear_Reward_Ids) : nullptr;
    if (targetGoodsData) tradeRewardCard->Setup(targetGoodsData, 1);
    Setup();
}

void UITradePanel::Setup() {
    const double owned = Items().GetItemCount(resourceGoodsData);
    curResourceCount->text = CGameUtils::ToCurrencyString(owned);
    // Goes above 1 when more than one unit can be paid for.
    fillImage->fill = static_cast<float>(owned / NeedTradeGoodsCount);
    tradeRewardCard->SetActiveRedDot(owned >= NeedTradeGoodsCount);
}

void UITradePanel::OnClickTradeButton() {
    // Rounded down to whole units: with 250 owned and 100 needed this is 2, so 200 are taken and
    // 50 stay.
    const double units = std::floor(Items().GetItemCount(resourceGoodsData) / NeedTradeGoodsCount);
    // Checked before anything is taken, so no goods are lost when there is nothing to give for
    // them.
    if (units < 1 || !targetGoodsData) return;
    resultRewardItemDatas = {{targetGoodsData, units}};
    Items().AddItem(resourceGoodsData, -units * NeedTradeGoodsCount);
    Items().AddItem(targetGoodsData, units);
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    // The trade is already done here; without a popup only the display of the reward is missed.
    if (const auto popup = root->ShowPopup<CUIRewardPopup>(root->InGameSubPanel))
        popup->ShowRewardItems(resultRewardItemDatas);
    // The amount has fallen, so the count, the bar and the red dot are drawn anew.
    Setup();
}

}  // namespace lamp
