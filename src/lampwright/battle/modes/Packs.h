#pragma once
#include <functional>
#include <vector>

#include "lampwright/battle/MonsterBase.h"

namespace lamp {

// The groups of monsters in which dungeons send their foes, and where they stand.
using Pack = std::vector<Ref<MonsterBase>>;

struct Breed {
    int monsterId = 0;
    double attack = 0, hp = 0;
    int wave = 1;
};

// Each stands where `place` says for its number, but inside the map. Those of a dungeon know their wave, and
// the quarter of the map that falls to their number.
Pack BringPack(const Breed& breed, int count, const std::function<Vector2(int)>& place);

Vector2 Near(Vector2 middle, float radius);  // somewhere around it
Vector2 NearQuarter(int quarter, float radius);
constexpr int quarters = 4;

}  // namespace lamp
