#include "lampwright/battle/modes/InGameDungeonWingManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/battle/DungeonMonsters.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/Packs.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

constexpr float fMoveTimeLength = 2, spread = 5, flight = 10;
constexpr int ownQuarter = -1;

void InGameDungeonWingManager::Prepare() {
    fCurMoveTime = fMoveTimeLength;
    iMaxKillCount = row ? row->Kills() : 0;
}

void InGameDungeonWingManager::BringFlock(size_t generation, const std::function<Vector2(int)>& place,
                                          int section) {
    const int count = row ? row->FlockSize(generation) : 0;
    if (count == 0 || row->Monster_Hps.empty()) return;
    const Breed breed{row->Monster_Ids[generation], 0, row->Monster_Hps[0], static_cast<int>(generation) + 1};
    for (const auto& bird : BringPack(breed, count, place))
        if (const auto local = bird.As<DungeonMonster>(); local && section != ownQuarter)
            local->iCurSectionIdx = section;
}

void InGameDungeonWingManager::BringFoes() {
    BringFlock(
        0, [](int i) { return NearQuarter(i % quarters, spread); }, ownQuarter);
}

void InGameDungeonWingManager::HandleKill(MonsterBase& fallen) {
    const auto* bird = dynamic_cast<const DungeonMonster*>(&fallen);
    if (!bird || bird->iCurStep != 1) return;
    const Vector2 from(bird->Position());
    BringFlock(
        1, [from](int) { return Near(from, spread); }, bird->iCurSectionIdx);
}

void InGameDungeonWingManager::UpdateController() {
    if (!bCheckInGameTime) return;
    ContentOf::UpdateController();
    fCurMoveTime -= clock.FixedStepTime() * clock.TimeScale();
    if (fCurMoveTime > 0) return;
    fCurMoveTime = fMoveTimeLength;
    FlyOff();
}

void InGameDungeonWingManager::FlyOff() {
    for (const Ref<MonsterBase>& monster : InGameCharacterManager::Instance()->GetCurAliveMonsters()) {
        const auto bird = monster.As<Monster_Bird_Dungeon>();
        if (!bird) continue;
        bird->iCurSectionIdx = (bird->iCurSectionIdx + random.Integer(1, quarters)) % quarters;
        bird->MovePosition =
            Spawner::Instance()->CalcMapMaxVector(Vector3(NearQuarter(bird->iCurSectionIdx, flight)));
        bird->ChangeState(State::Move);
    }
}

}  // namespace lamp
