#pragma once
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

// What fights, sweeps and absences bring. `Get...` works out a reward and gives nothing, `Drop...` grants it
// and tells what it was. Each item stands in a reward once; without a row there is none.
using Drops = std::vector<CDropItemData>;

// The road: a monster, whose drops the hero's gains raise, and a boss.
std::vector<CRewardDataBase> DropStageItems(const CStageData* stage);
void DropStageItems(const CStageBossData* boss);

// Of one run of any content but the wagon and the maze. Those of the camp and the gate depend on whether the
// step was cleared before.
Drops RewardsOfStep(const CDungeonDataBase* step);
Drops DropContentsItems(const CDungeonDataBase* step);

// Draws for each wave of each run; the preview tells what a draw of each kind gives.
Drops GetDungeonWaveRewardItems(const CStageData* stage, const CDungeonWaveData* wave, double amount,
                                bool checksPercent);
Drops DropDungeonCreatorItems(const CStageData* stage, const CDungeonWaveData* wave, double amount);

Drops GetDungeonAccSweepRewardItems(AccItemType accItemType, const CDungeonAccData* row, double amount);

// Gold and experience for an absence of ten minutes to twelve hours; a longer one is cut to that.
Drops GetOfflineRewardItems(float& offlineTime, int maxStageLevel);

}  // namespace lamp
