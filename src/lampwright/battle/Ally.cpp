/*
 * Carries out what an ally does in a fight: it picks the nearest living monster, turns to it, and
 * strikes it together with others in reach. TargetMonster is the state that these steps share:
 * FindOpponent sets it, the range check and Strike read it, and Strike and Release clear it.
 * Recovery, looks and keeping a distance from other allies stand beside this.
 */
#include "lampwright/battle/Ally.h"

#include <algorithm>
#include <limits>
#include "engine/base/Clock.h"

#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/items/HeroLook.h"

namespace lamp {

DESCRIBE(Ally, CCharacterBase)
OPTIONAL_FIELDS(Ally, cAttackRange, WeaponAuraSA)

Vector3 Ally::ReachOrigin() const {
    return cAttackRange ? cAttackRange->Object().Position() : Position();
}

bool Ally::IsTargetMonsterInAttackRange() const {
    return TargetMonster && cAttackRange->getRangeMonster(*TargetMonster, 0);
}

void Ally::FindOpponent() {
    TargetMonster = InGameCharacterManager::Instance()->FindNearestAliveMonster(ReachOrigin());
    if (TargetMonster) Face(TargetMonster->Position());
}

// Gathers the target first and then others in the manager's order, not by distance. With a
// TargetNumber of 3, a target in reach leaves room for two more; if it is out of reach, three
// others may take the places.
std::vector<Ref<MonsterBase>> Ally::InReachOfBlow() const {
    const size_t most = FeverMode() ? std::numeric_limits<size_t>::max()
                                    : static_cast<size_t>(std::max(CharacterStatus->TargetNumber, 0));
    std::vector<Ref<MonsterBase>> reached;
    // The target is added before the limit is looked at, so it counts towards it but is never shut
    // out by it.
    if (cAttackRange->getRangeMonster(*TargetMonster, 1)) reached.push_back(TargetMonster);
    for (const Ref<MonsterBase>& monster : InGameCharacterManager::Instance()->Monsters) {
        if (reached.size() >= most) break;
        if (monster == TargetMonster || !isAliveMonster(monster)) continue;
        if (cAttackRange->getRangeMonster(*monster, 1)) reached.push_back(monster);
    }
    return reached;
}

void Ally::Strike() {
    if (!isAliveMonster(TargetMonster)) return;
    // Worked out once, so that every monster of this blow is dealt the same amount.
    const double amount = CharacterStatus->TotalDamage();
    // One that dies may end the battle and release the others.
    for (const Ref<MonsterBase>& monster : InReachOfBlow())
        if (isAliveMonster(monster)) monster->TakeDamage({.amount = amount}, *this);
    // A dead target is dropped at once, so that HasTarget does not go on reporting it.
    if (!isAliveMonster(TargetMonster)) TargetMonster = {};
}

// Rates are per second: a recovery of 10 over 0.5 seconds adds 5. Full health or mana is left
// alone.
void Ally::Recover(float seconds) {
    if (curHP < CharacterStatus->TotalHp()) AddCurHp(CharacterStatus->TotalHPRecovery() * seconds);
    if (curMana < CharacterStatus->TotalMana()) AddCurMana(CharacterStatus->TotalManaRecovery() * seconds);
}

void Ally::Dress(const CUserProfileData& profile) {
    DressHero(*SA, profile);
    if (WeaponAuraSA) ShowWeaponAura(*WeaponAuraSA, profile);
}

void Ally::KeepApart() {
    constexpr float speed = 3;
    const Vector2 way = InGameCharacterManager::Instance()->WayFromOthers(*this);
    // Tiny pushes are ignored, so allies that are nearly apart come to rest. Above that the step
    // grows with the push: length 1 at a frame time of 0.02 moves 0.06.
    if (way.Length() < 0.05f) return;
    SetPosition(
        Spawner::Instance()->CalcMapMaxVector(Position() + Vector3(way * (speed * clock.FrameTime()))));
}

void Ally::SetActiveWeaponAura(bool on) {
    if (WeaponAuraSA) WeaponAuraSA->Object().SetActive(on);
}

void Ally::UpdateFigureSortingOrder() {
    CCharacterBase::UpdateFigureSortingOrder();
    // Must follow the base call, because the aura takes its place from the order of SA, one above
    // it.
    if (WeaponAuraSA && WeaponAuraSA->Object().IsActive()) WeaponAuraSA->order = SA->order + 1;
}

void Ally::Release() {
    CCharacterBase::Release();
    StopAllRoutines();
    TargetMonster = {};
    state = State::Dead;
    Object().SetActive(false);
}

}  // namespace lamp
