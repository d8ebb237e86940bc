#pragma once
#include "lampwright/battle/modes/CGameController.h"
#include "lampwright/data/charts/Rows.h"

namespace lamp {

// What both fights on the road share: the rows and the scenery of the player's present stage, an empty field,
// and the hero in its middle.
class StageController : public CGameController {
 public:
    void Setup() override;

 protected:
    void EndWithFall(const char* why);  // of the hero; a key

    const CStageData* stageData = nullptr;
    const CWorldData* worldData = nullptr;
};

}  // namespace lamp
