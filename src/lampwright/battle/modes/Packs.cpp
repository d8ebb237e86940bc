/*
 * Spawns groups of monsters for the dungeons and picks random spots for them. BringPack asks its
 * caller's function for each spot, and Near and NearQuarter give answers that such a function can
 * return.
 */
#include "lampwright/battle/modes/Packs.h"

#include "engine/base/Random.h"
#include "lampwright/battle/DungeonMonsters.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

Pack BringPack(const Breed& breed, int count, const std::function<Vector2(int)>& place) {
    Spawner& field = *Spawner::Instance();
    const CMonsterData* row = Charts().GetMonsterData(breed.monsterId);
    Pack pack;
    for (int i = 0; i < count; ++i) {
        const Ref<MonsterBase> monster = field.SpawnMonster(row, breed.attack, breed.hp);
        // A failed spawn is skipped, so the pack can be shorter than count.
        if (!monster) continue;
        monster->SetPosition(field.CalcMapMaxVector(Vector3(place(i))));
        if (const Ref<DungeonMonster> local = monster.As<DungeonMonster>()) {
            local->curStep = breed.wave;
            // Follows the number and not the place in the pack, so it runs from 0 to 3 and starts
            // over: number 5 gets 1.
            local->curSectionIdx = i % quarters;
        }
        pack.push_back(monster);
    }
    return pack;
}

Vector2 Near(Vector2 middle, float radius) {
    return middle + random.InsideCircle(radius);
}

Vector2 NearQuarter(int quarter, float radius) {
    return Near(Vector2(Spawner::Instance()->GetSpawnArea(quarter)), radius);
}

}  // namespace lamp
