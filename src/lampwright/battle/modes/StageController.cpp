#include "lampwright/battle/modes/StageController.h"

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/Spawner.h"

namespace lamp {

void StageController::Setup() {
    CGameController::Setup();
    ClearField();
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    map->SetupStageMap();
    map->SetupBackground();
    stageData = map->StageData();
    worldData = map->WorldData();
    iCurKillCount = 0;
    PlaceHero(Spawner::Instance()->CenterPos());
    bStartInGame = false;
}

}  // namespace lamp
