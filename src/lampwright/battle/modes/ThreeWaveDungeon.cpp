/*
 * Drives a dungeon of three linked groups by its deaths. FindStep reads the groups from the
 * chart's row, and Prepare works out from them how many kills win. After that a death can call the
 * next group, and TimedContent ends the fight when the count is full.
 */
#include "lampwright/battle/modes/ThreeWaveDungeon.h"

#include "lampwright/battle/DungeonMonsters.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/modes/Packs.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

void ThreeWaveDungeon::Prepare() {
    hasBroughtLast = false;
    // Each of the first group brings a whole second group: counts of 4, 2 and 1 make 4 * (1 + 2) +
    // 1 = 13.
    maxKillCount = groups[0].count * (1 + groups[1].count) + groups[2].count;
}

void ThreeWaveDungeon::SpawnMonsters(size_t idx, Vector2 pivotPosition) {
    const Group& group = groups[idx];
    // Waves count from 1 while idx counts from 0, so HandleKill knows the first group by curStep
    // 1.
    BringPack({group.monsterId, group.attack, group.hp, static_cast<int>(idx) + 1}, group.count,
              [&](int) { return Near(pivotPosition, habits.spread[idx]); });
}

void ThreeWaveDungeon::HandleKill(MonsterBase& fallen) {
    const auto* caller = dynamic_cast<const DungeonMonster*>(&fallen);
    if (caller && caller->curStep == 1)
        SpawnMonsters(1, habits.comesWhereOneFell ? Vector2(caller->Position()) : HeroPlace());
}

// Whoever is the last to fall down, of whichever group, makes room for the last one.
void ThreeWaveDungeon::HandleCharacterDeadComplete(Ref<CCharacterBase> character) {
    // With 13 kills to make and a last group of 1, this is due at 12, once the field is empty.
    const bool isDue = hasStartedInGame && !hasBroughtLast &&
                       curKillCount == maxKillCount - groups[2].count &&
                       InGameCharacterManager::Instance()->Monsters.empty();
    if (isDue && character && character->CharacterType == CharacterType::Monster) {
        hasBroughtLast = true;
        SpawnMonsters(2, HeroPlace());
        // If the last group is empty there is nobody left to wait for, so TimedContent may end the
        // fight now.
        if (groups[2].count > 0) return;
    }
    TimedContent::HandleCharacterDeadComplete(character);
}

const CDungeonDataBase* InGameDungeonBodyManager::FindStep() {
    const auto* row = dynamic_cast<const CDungeonBodyData*>(InGameMapManager::Instance()->DungeonData());
    // Setup calls FindStep before Prepare, which needs these counts. A row of another kind leaves
    // all groups empty.
    Read(row);
    return row;
}

const CDungeonDataBase* InGameDungeonRuneManager::FindStep() {
    const auto* row = dynamic_cast<const CDungeonRuneData*>(InGameMapManager::Instance()->DungeonData());
    Read(row);
    return row;
}

}  // namespace lamp
