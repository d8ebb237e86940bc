#pragma once
#include "engine/Component.h"

namespace lamp {

class CCharacterBase;
class MonsterBase;

// How far an actor's blows reach: a circle around this object, and for the hero in his fever a cone of it.
class CAttackRange : public Component {
 public:
    float radius = 3, angleRange = 90;
    Vector3 rightVec{0, 0, -90}, leftVec{0, 0, 90};
    Ref<CCharacterBase> Character;

    void Setup(const Ref<CCharacterBase>& character);
    float calcRadius() const;
    float calcAngle() const;
    void SetFlip(int value);
    bool getRangeMonster(const MonsterBase& monster, float addedDistance);
    bool getRangePlayer(const CCharacterBase& player, float addedDistance);

 private:
    bool IsWithin(const CCharacterBase& actor, float addedDistance);
};

}  // namespace lamp
