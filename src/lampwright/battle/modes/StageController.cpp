/*
 * Prepares the ground from which both fights on the road start. Their own Setup calls this one
 * first and then reads stageData, which may be null.
 */
#include "lampwright/battle/modes/StageController.h"

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

void StageController::Setup() {
    CGameController::Setup();
    ClearField();
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    map->SetupStageMap();
    map->SetupBackground();
    // Read anew at each Setup, after the map has been set up for the stage.
    stageData = map->StageData();
    worldData = map->WorldData();
    curKillCount = 0;
    PlaceHero(Spawner::Instance()->CenterPos());
    hasStartedInGame = false;
}

void StageController::EndWithFall(const char* why) {
    StopBattle();
    AlertText(why);
}

}  // namespace lamp
