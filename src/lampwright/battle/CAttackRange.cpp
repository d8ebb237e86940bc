/*
 * Decides whether an actor can be struck from this object, by distance and, for a hero in fever,
 * by angle too. Setup must have given a Character before the range tests, which read his status
 * without asking.
 */
#include "lampwright/battle/CAttackRange.h"

#include <cmath>

#include "lampwright/battle/MonsterBase.h"
#include "lampwright/battle/Player.h"

namespace lamp {

DESCRIBE(CAttackRange, Component)
OPTIONAL_FIELDS(CAttackRange, radius, angleRange)

static const Player* FeverHero(const Ref<CCharacterBase>& character) {
    const auto* player = dynamic_cast<const Player*>(character.Get());
    return player && player->FeverMode() ? player : nullptr;
}

void CAttackRange::Setup(const Ref<CCharacterBase>& character) {
    Character = character;
    if (!Character) return;
    angleRange = Character->CharacterStatus->NormalAttackAngle;
    radius = Character->CharacterStatus->NormalAttackRange;
}

float CAttackRange::calcRadius() const {
    const Player* hero = FeverHero(Character);
    return hero ? hero->CharacterStatus->TotalFeverAttackRange() : radius;
}

float CAttackRange::calcAngle() const {
    const Player* hero = FeverHero(Character);
    // In fever the status value is a factor on the angle, while the radius above is replaced
    // outright.
    return hero ? angleRange * hero->CharacterStatus->TotalFeverAttackAngle() : angleRange;
}

void CAttackRange::SetFlip(int value) {
    Object().SetRotation(value == 1 ? rightVec : leftVec);
}

bool CAttackRange::IsWithin(const CCharacterBase& actor, float addedDistance) {
    // Read anew at each test, so changed stats count without another Setup.
    angleRange = Character->CharacterStatus->NormalAttackAngle;
    radius = Character->CharacterStatus->TotalNormalAttackRange();
    return Distance(Object().Position(), actor.Position()) <= calcRadius() + addedDistance;
}

bool CAttackRange::getRangeMonster(const MonsterBase& monster, float addedDistance) {
    if (!IsWithin(monster, addedDistance)) return false;
    if (!FeverHero(Character)) return true;
    // SetFlip turns the object so that its up points the way the actor faces. A cone of 90 degrees
    // reaches 45 to either side; rounding can push the product past 1, where acos gives NaN, and a
    // target straight ahead still counts.
    const Vector2 up = Object().Up(), direction = Direction(Object().Position(), monster.Position());
    const float angle = std::acos(up.x * direction.x + up.y * direction.y) * 57.29578f;
    return std::isnan(angle) || angle <= calcAngle() * 0.5f;
}

bool CAttackRange::getRangePlayer(const CCharacterBase& player, float addedDistance) {
    return IsWithin(player, addedDistance) && Character->CharacterType != CharacterType::Player;
}

}  // namespace lamp
