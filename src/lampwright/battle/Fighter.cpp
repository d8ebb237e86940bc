/*
 * A dead opponent counts as none, and only a point left of the reach origin turns the actor left.
 */
#include "lampwright/battle/Fighter.h"

namespace lamp {

bool Fighter::HasOpponent() const {
    const Ref<CCharacterBase> opponent = Opponent();
    return opponent && !opponent->IsDead();
}

void Fighter::Face(Vector3 point) {
    Actor().SetFlip(point.x < ReachOrigin().x ? -1 : 1);
}

}  // namespace lamp
