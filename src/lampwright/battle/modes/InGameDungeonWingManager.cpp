/*
 * Keeps birds moving between the quarters of the map. BringFoes spreads the first flock,
 * HandleKill lets each fallen bird of it leave a second flock nearby, and UpdateController counts
 * down a timer that sends the living birds off through FlyOff.
 */
#include "lampwright/battle/modes/InGameDungeonWingManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/battle/DungeonMonsters.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/Packs.h"

namespace lamp {

constexpr float moveTimeLength = 2, spread = 5, flight = 10;
// No real quarter: it tells BringFlock to leave curSectionIdx as the spawn has set it.
constexpr int ownQuarter = -1;

void InGameDungeonWingManager::Prepare() {
    curMoveTime = moveTimeLength;
    maxKillCount = row ? row->Kills() : 0;
}

void InGameDungeonWingManager::BringFlock(size_t generation, const std::function<Vector2(int)>& place,
                                          int section) {
    const int count = row ? row->FlockSize(generation) : 0;
    if (count == 0 || row->Monster_Hps.empty()) return;
    // Both generations share the first health entry. The last value counts generations from 1,
    // where HandleKill looks for 1 in curStep.
    const Breed breed{row->Monster_Ids[generation], 0, row->Monster_Hps[0], static_cast<int>(generation) + 1};
    for (const auto& bird : BringPack(breed, count, place))
        if (const auto local = bird.As<DungeonMonster>(); local && section != ownQuarter)
            local->curSectionIdx = section;
}

void InGameDungeonWingManager::BringFoes() {
    BringFlock(
        0, [](int i) { return NearQuarter(i % quarters, spread); }, ownQuarter);
}

void InGameDungeonWingManager::HandleKill(MonsterBase& fallen) {
    const auto* bird = dynamic_cast<const DungeonMonster*>(&fallen);
    if (!bird || bird->curStep != 1) return;
    const Vector2 from(bird->Position());
    // The new flock takes over the victim's quarter, so its next flight starts from there.
    BringFlock(
        1, [from](int) { return Near(from, spread); }, bird->curSectionIdx);
}

void InGameDungeonWingManager::UpdateController() {
    if (!checksInGameTime) return;
    ContentOf::UpdateController();
    curMoveTime -= clock.FixedStepTime() * clock.TimeScale();
    if (curMoveTime > 0) return;
    curMoveTime = moveTimeLength;
    FlyOff();
}

void InGameDungeonWingManager::FlyOff() {
    for (const Ref<MonsterBase>& monster : InGameCharacterManager::Instance()->GetCurAliveMonsters()) {
        const auto bird = monster.As<Monster_Bird_Dungeon>();
        if (!bird) continue;
        // Adding at least 1 and less than the number of quarters always leads elsewhere: with
        // four, a step of 2 from quarter 3 gives 5 % 4 = 1.
        bird->curSectionIdx = (bird->curSectionIdx + random.Integer(1, quarters)) % quarters;
        bird->MovePosition =
            Spawner::Instance()->CalcMapMaxVector(Vector3(NearQuarter(bird->curSectionIdx, flight)));
        bird->ChangeState(State::Move);
    }
}

}  // namespace lamp
