#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_OrcPanel.h"

#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

using Panel = CUIInGameDungeonPopup_OrcPanel;

DESCRIBE(CUIInGameDungeonPopup_OrcPanel, ArrowTab, tradePanel)

static const CDungeonOrcData& Row(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonOrcData&>(step);
}

std::vector<int> Panel::GoodsOfTab() const {
    std::vector<int> goods = ArrowTab::GoodsOfTab();
    if (step) goods.insert(goods.end(), {Row(*step).Repeat_Clear_Reward_Ids, Row(*step).Clear_Reward_Ids});
    return goods;
}

void Panel::ShowStep() {
    ArrowTab::ShowStep();
    uiRewardItemCards[0]->SetActiveReceivedPanel(!IsAhead(*step));
    if (tradePanel->dungeonOrcData)
        tradePanel->Setup();
    else
        tradePanel->Setup(&Row(*step));
}

Drops Panel::RewardsOf(const CDungeonDataBase& cleared) const {
    Drops rewards;
    AddTo(rewards, Items().GetItemData(Row(cleared).Clear_Reward_Ids), Row(cleared).Clear_Reward_Values);
    for (const CDropItemData& reward : SweepRewards(cleared)) rewards.push_back(reward);
    return rewards;
}

Drops Panel::SweepRewards(const CDungeonDataBase& cleared) const {
    Drops rewards;
    AddTo(rewards, Items().GetItemData(Row(cleared).Repeat_Clear_Reward_Ids),
          Row(cleared).Repeat_Clear_Reward_Values);
    return rewards;
}

}  // namespace lamp
