/*
 * Adds a first-clear reward, a repeat reward and a trade panel to ArrowTab. RewardsOf puts the
 * first-clear item in front of the repeat one, and sweeps bring the repeat item alone.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_OrcPanel.h"

#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

using DungeonOrcPanel = CUIInGameDungeonPopup_OrcPanel;

DESCRIBE(CUIInGameDungeonPopup_OrcPanel, ArrowTab, tradePanel)

static const CDungeonOrcData& OrcRow(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonOrcData&>(step);
}

std::vector<int> DungeonOrcPanel::GoodsOfTab() const {
    std::vector<int> goods = ArrowTab::GoodsOfTab();
    // Without a step there is no row to read, so the base's goods stand alone.
    if (step)
        goods.insert(goods.end(), {OrcRow(*step).Repeat_Clear_Reward_Ids, OrcRow(*step).Clear_Reward_Ids});
    return goods;
}

void DungeonOrcPanel::ShowStep() {
    ArrowTab::ShowStep();
    // Card 0 belongs to the first-clear item, which is spent once the step is no longer ahead.
    uiRewardItemCards[0]->SetActiveReceivedPanel(!IsAhead(*step));
    // A trade panel that already holds a row is only refreshed; the shown step's row is passed
    // just while it has none.
    if (tradePanel->dungeonOrcData)
        tradePanel->Setup();
    else
        tradePanel->Setup(&OrcRow(*step));
}

Drops DungeonOrcPanel::RewardsOf(const CDungeonDataBase& cleared) const {
    Drops rewards;
    AddTo(rewards, Items().GetItemData(OrcRow(cleared).Clear_Reward_Ids),
          OrcRow(cleared).Clear_Reward_Values);
    for (const CDropItemData& reward : SweepRewards(cleared)) rewards.push_back(reward);
    return rewards;
}

Drops DungeonOrcPanel::SweepRewards(const CDungeonDataBase& cleared) const {
    Drops rewards;
    AddTo(rewards, Items().GetItemData(OrcRow(cleared).Repeat_Clear_Reward_Ids),
          OrcRow(cleared).Repeat_Clear_Reward_Values);
    return rewards;
}

}  // namespace lamp
