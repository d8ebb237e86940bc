#include "FullPlayer.h"
#include "engine/drawing/Screen.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/ranking/CUIInGameRankPopup.h"

namespace lamp {

// A second of a battle with thirty foes who endure every blow.
BENCHMARK_F(FullPlayer, FightsThirtyForASecond)(benchmark::State& state) {
    Load();
    LoadScene("InGameScene");
    mainLoop.Advance(2);
    Spawner::Instance()->StopAutoSpawn();
    const CMonsterData* foe =
        Charts().GetMonsterData(InGameMapManager::Instance()->StageData()->Monster_Ids[0]);
    Spawner::Instance()->SpawnMonsters(foe, 0, 1e300, 30);
    mainLoop.Advance(5);
    for ([[maybe_unused]] auto _ : state) mainLoop.Advance(1);
}

// A frame with a full screen, while the battle goes on behind it. All cores draw, so the wall's clock counts.
BENCHMARK_DEFINE_F(FullPlayer, ShowsAScreenOverTheBattle)(benchmark::State& state) {
    Load();
    LoadScene("InGameScene");
    screen.StayOffscreen(1920, 1080);
    mainLoop.Advance(2);
    Open<CUIInGameRankPopup>()->Setup();
    mainLoop.Advance(1);
    for (auto _ : state) {
        mainLoop.RunFrame(1.0 / 60);
        benchmark::DoNotOptimize(screen.TakePicture());
    }
}
BENCHMARK_REGISTER_F(FullPlayer, ShowsAScreenOverTheBattle)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace lamp
