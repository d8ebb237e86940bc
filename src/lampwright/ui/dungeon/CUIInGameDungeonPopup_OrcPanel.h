#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"
#include "lampwright/ui/dungeon/UITradePanel.h"

namespace lamp {

// The camp: the first victory over a step brings one thing, every later one another, which can be traded for
// the first.
class CUIInGameDungeonPopup_OrcPanel : public ArrowTab {
 public:
    Ref<UITradePanel> tradePanel;

    std::vector<int> GoodsOfTab() const override;

 protected:
    void ShowStep() override;
    Drops RewardsOf(const CDungeonDataBase& cleared) const override;  // the first time, and later
    Drops SweepRewards(const CDungeonDataBase& cleared) const override;
    void HandleSwept() override { tradePanel->Setup(); }
};

}  // namespace lamp
