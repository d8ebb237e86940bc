#pragma once
#include <array>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rows.h"

namespace lamp {

class MonsterBase;

// Where on the map monsters may stand, and the endless supply of them on the road: each kind of a stage comes
// in growing waves until as many live as its row wants.
class Spawner : public Component {
 public:
    static Ref<Spawner> Instance() { return instance; }

    Vector3 MinPos{-18, -10, 0}, MaxPos{18, 0, 0};

    const CWorldData* WorldData() const { return worldData; }
    const CStageData* StageData() const { return stageData; }
    Vector2 CenterPos() const { return (Vector2(MinPos) + Vector2(MaxPos)) * 0.5f; }
    Vector3 RandomSpawnPos() const;

    void SetupSpawnAreas();
    void SetupSpawnAreas(const Bounds& picture);  // the map's middle picture
    void StopAutoSpawn() { StopAllRoutines(); }
    void StopAndRespawnMonsters();

    // None on a miss: an unknown row, or nothing left in the pool.
    Ref<MonsterBase> SpawnMonster(const CMonsterData* row, double attack, double hp);
    std::vector<Ref<MonsterBase>> SpawnMonsters(const CMonsterData* row, double attack, double hp,
                                                int spawnCount);
    Ref<MonsterBase> SpawnPvPMonster(const CMonsterData* row);
    Ref<MonsterBase> SpawnBossMonster();  // has no target yet

    Vector3 GetCalcRandomMapPosition() const { return CalcMapMaxVector(RandomSpawnPos()); }
    Vector3 CalcMapMaxVector(Vector3 position) const;
    Vector3 GetSpawnArea(int idx) const;  // the centre of a quarter; the first for an unknown one

    void Created() override { instance = this; }
    void Started() override { SetupSpawnAreas(); }

 private:
    Routine Refill(int monsterID, double attack, double hp, int targetCount, float delay);
    Ref<MonsterBase> Place(const CMonsterData* row, double attack, double hp);

    const CWorldData* worldData = nullptr;
    const CStageData* stageData = nullptr;
    std::array<Bounds, 4>
        spawnAreas;  // quarters of the picture: upper left, upper right, lower left, lower right
    inline static Ref<Spawner> instance;
};

}  // namespace lamp
