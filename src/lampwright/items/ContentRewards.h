#pragma once
#include "lampwright/data/charts/Rows.h"
#include "lampwright/items/ItemGains.h"

namespace lamp {

// What fights, sweeps and absences bring. `Get...` works out a reward and gives nothing, `Drop...` grants it
// and tells what it was. Each item stands in a reward once; without a row there is none.
class ContentRewards : public ItemGains {
 public:
    using Drops = std::vector<CDropItemData>;

    // The road: a monster, whose drops the hero's gains raise, and a boss.
    Rewards DropStageItems(const CStageData* stage);
    void DropStageItems(const CStageBossData* boss);

    // Of one run of any content but the wagon and the maze. Those of the camp and the gate depend on whether
    // the step was cleared before.
    Drops RewardsOfStep(const CDungeonDataBase* step) const;
    Drops DropContentsItems(const CDungeonDataBase* step) { return Grant(RewardsOfStep(step)); }

    // Draws for each wave of each run; the preview tells what a draw of each kind gives.
    Drops GetDungeonWaveRewardItems(const CStageData* stage, const CDungeonWaveData* wave, double dCount,
                                    bool bCheckPercent) const;
    Drops DropDungeonCreatorItems(const CStageData* stage, const CDungeonWaveData* wave, double dCount);

    Drops GetDungeonAccSweepRewardItems(AccItemType accItemType, const CDungeonAccData* row,
                                        double dCount) const;

    // Gold and experience for an absence of ten minutes to twelve hours; a longer one is cut to that.
    Drops GetOfflineRewardItems(float& offlineTime, int maxStageLevel) const;

 private:
    Drops Grant(Drops drops);
    Drops Listed(const std::vector<int>& ids, const std::vector<double>& values, double least = 1) const;
    Drops FirstOf(const CDungeonDataBase& step) const;
    Drops OfElement(const CDungeonSkillData& step) const;  // more on its day
    Drops One(int id, double count) const;
    template <class Row>
    Drops OfTier(const std::vector<const Row*>& chart, int cleared) const;
};

}  // namespace lamp
