/*
 * Keeps the bounds within which actors may stand and fills the field with monsters taken from a
 * pool. The bounds come from the map's middle picture and serve both random spawning and the
 * clamping of other positions. For a stage, one endless routine per monster kind counts the living
 * and tops them up, until StopAutoSpawn ends them all. Single spawns share Place, and differ in
 * whether the monster gets a target.
 */
#include "lampwright/battle/Spawner.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

DESCRIBE(Spawner, Component)

Vector3 Spawner::RandomSpawnPos() const {
    return {random.Real(MinPos.x, MaxPos.x), random.Real(MinPos.y, MaxPos.y), 0};
}

void Spawner::SetupSpawnAreas() {
    if (const Ref<InGameMapManager> map = InGameMapManager::Instance(); map && map->Middleground()->picture)
        SetupSpawnAreas(map->Middleground()->GetBounds());
}

void Spawner::SetupSpawnAreas(const Bounds& picture) {
    const float a = picture.Size().x / 2, b = picture.Size().y / 2;
    // The margins are 2 at the sides and 1 at top and bottom: a 40 by 20 picture gives x from -18
    // to 18 and y from -9 to 9. Only the size is used, so the picture is taken to be centred on
    // the origin. It must be at least 4 wide and 2 high, or the minimum would pass the maximum,
    // which std::clamp does not allow.
    MinPos = {2 - a, 1 - b, MinPos.z};
    MaxPos = {a - 2, b - 1, MaxPos.z};
    spawnAreas = {Bounds{{-a, 0}, {0, b}}, Bounds{{0, 0}, {a, b}}, Bounds{{-a, -b}, {0, 0}},
                  Bounds{{0, -b}, {a, 0}}};
}

Vector3 Spawner::CalcMapMaxVector(Vector3 position) const {
    return {std::clamp(position.x, MinPos.x, MaxPos.x), std::clamp(position.y, MinPos.y, MaxPos.y), 0};
}

Vector3 Spawner::GetSpawnArea(int idx) const {
    const size_t place = idx >= 0 && idx < static_cast<int>(spawnAreas.size()) ? static_cast<size_t>(idx) : 0;
    return Vector3(spawnAreas[place].Centre());
}

void Spawner::StopAndRespawnMonsters() {
    // The old routines must end first, or two sets would refill the same field. This also holds
    // when the map has no stage or world data and nothing new starts.
    StopAutoSpawn();
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    stageData = map->StageData();
    worldData = map->WorldData();
    if (!stageData || !worldData) return;
    // The five lists are read in parallel, so the shortest one sets how many kinds appear; extra
    // entries in the others are ignored.
    const size_t kinds = std::min({stageData->Monster_Ids.size(), stageData->Monster_Attack.size(),
                                   stageData->Monster_Hps.size(), stageData->Monster_Spawn_Counts.size(),
                                   stageData->RespawnTime.size()});
    for (size_t i = 0; i < kinds; ++i)
        Start(Refill(stageData->Monster_Ids[i], stageData->Monster_Attack[i], stageData->Monster_Hps[i],
                     stageData->Monster_Spawn_Counts[i], stageData->RespawnTime[i]));
}

Routine Spawner::Refill(int monsterID, double attack, double hp, int targetCount, float delay) {
    const CMonsterData* row = Charts().GetMonsterData(monsterID);
    if (!row) co_return;
    constexpr std::array<float, 3> waves{0.3f, 0.6f, 1.f};
    // The wave index stops at the last entry, so from the third round on the whole shortage is
    // filled each time.
    for (size_t wave = 0;; wave = std::min(wave + 1, waves.size() - 1)) {
        const int missing = targetCount - InGameCharacterManager::Instance()->CountAliveMonsters(monsterID);
        // For a target of 10 and no deaths, the rounds bring 3, then 4 (0.6 of 7, cut down), then
        // the last 3. A surplus makes the number negative, and SpawnMonsters then adds nothing.
        SpawnMonsters(row, attack, hp, static_cast<int>(waves[wave] * static_cast<float>(missing)));
        co_await Seconds(delay);
    }
}

Ref<MonsterBase> Spawner::Place(const CMonsterData* row, double attack, double hp) {
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    const Ref<MonsterBase> monster = actors->GetInactiveMonster(row);
    if (!monster) return {};
    actors->SpawnMonster(monster, row, attack, hp);
    // Placed before it is activated, so it does not appear for a moment where it last stood.
    monster->SetPosition(GetCalcRandomMapPosition());
    monster->Object().SetActive(true);
    return monster;
}

Ref<MonsterBase> Spawner::SpawnMonster(const CMonsterData* row, double attack, double hp) {
    const Ref<MonsterBase> monster = Place(row, attack, hp);
    if (monster) monster->Target = InGameCharacterManager::Instance()->Player;
    return monster;
}

std::vector<Ref<MonsterBase>> Spawner::SpawnMonsters(const CMonsterData* row, double attack, double hp,
                                                     int spawnCount) {
    std::vector<Ref<MonsterBase>> spawned;
    // An empty pool only shortens the result; callers must not expect spawnCount entries.
    for (int i = 0; i < spawnCount; ++i)
        if (const Ref<MonsterBase> monster = SpawnMonster(row, attack, hp)) spawned.push_back(monster);
    return spawned;
}

Ref<MonsterBase> Spawner::SpawnPvPMonster(const CMonsterData* row) {
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    const Ref<MonsterBase> rival = actors->GetInactiveMonster(row);
    if (!rival) return {};
    // Unlike Place, this neither activates the rival nor gives it a target.
    actors->SpawnPvPMonster(rival, row);
    rival->SetPosition(GetCalcRandomMapPosition());
    return rival;
}

Ref<MonsterBase> Spawner::SpawnBossMonster() {
    const CStageBossData* boss = InGameMapManager::Instance()->StageBossData();
    if (!boss) return {};
    return Place(Charts().GetMonsterData(boss->Boss_Id), boss->Boss_Attack, boss->Boss_Hp);
}

}  // namespace lamp
