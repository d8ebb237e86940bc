/*
 * Spreads a first pack over the quarters of the map and answers each kill in it with a second
 * wave, thrown from where the victim fell into the other quarters. Only victims whose curStep is 1
 * set this off, so the thrown ones bring no more.
 */
#include "lampwright/battle/modes/InGameDungeonSuitManager.h"

#include "lampwright/battle/DungeonMonsters.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/Packs.h"

namespace lamp {

constexpr float packSpread = 5;

void InGameDungeonSuitManager::Prepare() {
    if (row) maxKillCount = row->Kills();
}

void InGameDungeonSuitManager::BringFoes() {
    if (row)
        BringPack({row->Wave1_Monster_Id, row->Wave1_Monster_Attack, row->Wave1_Monster_Hp},
                  row->Wave1_Monster_Respawn, [](int i) { return NearQuarter(i % quarters, packSpread); });
}

void InGameDungeonSuitManager::HandleKill(MonsterBase& fallen) {
    const auto* thrower = dynamic_cast<const DungeonMonster*>(&fallen);
    if (!row || !thrower || thrower->curStep != 1) return;
    const Vector2 from(thrower->Position());
    int quarter = 0;
    for (const int id : row->Wave2_Monster_Id) {
        // Skips the victim's own quarter: if it fell in quarter 1, three ids land in 0, 2 and 3.
        if (quarter == thrower->curSectionIdx) ++quarter;
        const Vector3 landing(NearQuarter(quarter++, packSpread));
        for (const auto& thrown : BringPack({id, row->Wave2_Monster_Attack, row->Wave2_Monster_Hp, 2}, 1,
                                            [&](int) { return Near(from, 1); }))
            if (const auto flying = thrown.As<Monster_Suit_Dungeon>())
                flying->DoThrow(Spawner::Instance()->CalcMapMaxVector(landing));
    }
}

}  // namespace lamp
