#pragma once
#include <functional>

#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// The belfry: harmless birds that the hero has to catch. Every two seconds they fly off to another quarter of
// the map, and each of the first flock leaves a smaller one behind.
class InGameDungeonWingManager : public ContentOf<CDungeonWingData> {
 public:
    InGameDungeonWingManager() : ContentOf({.music = BGMType::Dungeon_Wing}) {}

    void UpdateController() override;

 protected:
    void Prepare() override;
    void BringFoes() override;
    void HandleKill(MonsterBase& fallen) override;

 private:
    void BringFlock(size_t generation, const std::function<Vector2(int)>& place, int section);
    static void FlyOff();
    float curMoveTime = 0;
};

}  // namespace lamp
