/*
 * Runs a fight in two parts, a pack and then a boss with a kill count of its own, told apart by
 * curWave. Each foe's death is handled twice: as it begins, the foe strikes the hero, and as it
 * ends, the kill is counted and the boss or the win follows. Prepare puts curWave back to 1,
 * without which a second run would take its pack for the boss.
 */
#include "lampwright/battle/modes/InGameDungeonWeaponManager.h"

#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/Packs.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

void InGameDungeonWeaponManager::Prepare() {
    curWave = 1;
    if (row) maxKillCount = row->BossChallenge_KillCount;
}

Vector2 InGameDungeonWeaponManager::HeroPlace() const {
    const Spawner& field = *Spawner::Instance();
    return {field.MinPos.x, field.CenterPos().y};
}

void InGameDungeonWeaponManager::BringFoes() {
    if (row)
        Spawner::Instance()->SpawnMonsters(Charts().GetMonsterData(row->Monster_Id), row->Monster_Attack,
                                           row->Monster_Hp, row->BossChallenge_KillCount);
}

void InGameDungeonWeaponManager::BringBoss() {
    curWave = 2;
    SetKillCount(0, 1);
    ShowGauge();
    const Spawner& field = *Spawner::Instance();
    BringPack({row->Boss_Id, row->Boss_Attack, row->Boss_Hp}, 1,
              [&](int) { return Vector2(field.MaxPos.x, field.CenterPos().y); });
}

void InGameDungeonWeaponManager::HandleCharacterDeadEnter(Ref<CCharacterBase> character) {
    if (!character) return;
    if (character->CharacterType == CharacterType::Player) return PauseBattle();
    auto* monster = dynamic_cast<MonsterBase*>(character.Get());
    if (!monster || character->CharacterType != CharacterType::Monster) return;
    StrikeHero(*monster);
    // The boss pauses the battle as it begins to fall, while the win waits until it is down.
    if (curWave == 2) PauseBattle();
}

// Here a kill counts when the foe has fallen down.
void InGameDungeonWeaponManager::HandleCharacterDeadComplete(Ref<CCharacterBase> character) {
    if (!character || !hasStartedInGame) return;
    if (character->CharacterType == CharacterType::Player) return Lose();
    if (character->CharacterType != CharacterType::Monster || !row) return;
    AddKillCount();
    ShowKills();
    // With 20 to kill, the first 19 stop here.
    if (curKillCount < maxKillCount) return;
    if (curWave == 2)
        Win();
    else
        BringBoss();
}

}  // namespace lamp
