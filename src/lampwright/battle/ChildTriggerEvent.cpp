/*
 * Keeps a list of the living monsters inside a box and compares it with the field in every fixed
 * step. Those already listed go first and raise stay or exit, then newcomers raise enter, so a
 * first stay comes a step after the enter.
 */
#include "lampwright/battle/ChildTriggerEvent.h"

#include <algorithm>

#include "lampwright/battle/InGameCharacterManager.h"

namespace lamp {

DESCRIBE(ChildTriggerEvent, Component)
OPTIONAL_FIELDS(ChildTriggerEvent, size, offset)

bool ChildTriggerEvent::Touches(const MonsterBase& monster) const {
    const Vector2 place = Object().ToWorld().Inverse() * Vector2(monster.Position()) - offset;
    return std::abs(place.x) <= size.x / 2 && std::abs(place.y) <= size.y / 2;
}

void ChildTriggerEvent::FixedStep() {
    // Those who listen may fell monsters, which changes the lists.
    for (const Ref<MonsterBase>& monster : std::vector(inside)) {
        if (monster && monster->IsAlive() && Touches(*monster)) {
            OnStay.Raise(monster);
            continue;
        }
        // Listeners must expect an empty reference here, when the monster itself is gone.
        std::erase(inside, monster);
        OnExit.Raise(monster);
    }
    for (const Ref<MonsterBase>& monster : std::vector(InGameCharacterManager::Instance()->Monsters)) {
        if (!monster || !monster->IsAlive() || !Touches(*monster)) continue;
        if (std::ranges::find(inside, monster) != inside.end()) continue;
        inside.push_back(monster);
        OnEnter.Raise(monster);
    }
}

}  // namespace lamp
