#pragma once
#include "lampwright/ui/dungeon/DungeonTab.h"
#include "lampwright/ui/dungeon/UIDungeonPlace.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// The oil wagon, which is always fought for from the first wave on. How many waves were ever survived decides
// how often a sweep draws, the road's highest stage what a draw is worth.
class CUIInGameDungeonPopup_CreatorPanel : public DungeonTab {
 public:
    Ref<UIDungeonPlace> place;
    Ref<Text> timeInfoText, maxReachStageText, highRecordText, descText;
    std::vector<Ref<UIRewardItemCard>> rewardItemCardList;

 protected:
    const CDungeonDataBase* StepToShow() const override;
    void ShowStep() override;
    Drops RewardsOf(const CDungeonDataBase& cleared) const override;  // one of each kind
    const CDungeonDataBase* StepToSweep() const override;
    Drops SweepGains(double times, const Drops& promised) const override;

 private:
    void SetupFigurePanel();
};

}  // namespace lamp
