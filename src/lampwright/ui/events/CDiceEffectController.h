#pragma once
#include <vector>

#include "engine/SceneObject.h"

namespace lamp {

// Dice that tumble: the first one through set poses, or any one onto the face that was thrown.
class CDiceEffectController : public Component {
 public:
    std::vector<Ref<SceneObject>> diceObjs;
    std::vector<Vector3> positions, angles, scales;  // the poses, one after another

    void RollingDice();
    Routine RollDiceRoutine();
    Routine RollingDieRoutine(Ref<SceneObject> die, int num);

 private:
    struct Pose {
        Vector3 position, angles, scale;
    };
    static void Place(SceneObject& die, const Pose& pose);
    Routine Turn(Ref<SceneObject> die, Pose from, Pose to, float seconds);
};

}  // namespace lamp
