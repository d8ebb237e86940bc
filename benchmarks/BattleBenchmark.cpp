#include "FullPlayer.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

// A second of a battle with thirty foes who endure every blow.
BENCHMARK_F(FullPlayer, FightsThirtyForASecond)(benchmark::State& state) {
    Load();
    LoadScene("InGameScene");
    mainLoop.Advance(2);
    Spawner::Instance()->StopAutoSpawn();
    const CMonsterData* foe = Charts().GetMonsterData(InGameMapManager::Instance()->StageData()->Monster_Ids[0]);
    Spawner::Instance()->SpawnMonsters(foe, 0, 1e300, 30);
    mainLoop.Advance(5);
    for ([[maybe_unused]] auto _ : state) mainLoop.Advance(1);
}

}  // namespace lamp
