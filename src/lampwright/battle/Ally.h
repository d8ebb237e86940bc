#pragma once
#include "lampwright/battle/CAttackRange.h"
#include "lampwright/battle/Fighter.h"
#include "lampwright/battle/MonsterBase.h"

namespace lamp {

class CUserProfileData;

// Everybody on the hero's side, he himself included: fights monsters, the nearest first.
class Ally : public CCharacterBase, public Fighter {
 public:
    Ref<CAttackRange> cAttackRange;  // none: his blows begin at his feet
    Ref<Figure> WeaponAuraSA;
    Ref<MonsterBase> TargetMonster;
    bool isAutoSearchTarget = true;

    bool IsAutoSearchTarget() const { return isAutoSearchTarget; }
    void SetActiveSearchTarget(bool on) { isAutoSearchTarget = on; }
    bool isAliveMonster(const Ref<MonsterBase>& monster) const { return monster && monster->IsAlive(); }
    bool HasTarget() const { return HasOpponent(); }
    virtual bool IsTargetMonsterInAttackRange() const;
    void SetActiveWeaponAura(bool on);
    void Recover(float seconds);  // health and mana come back

    CCharacterBase& Actor() override { return *this; }
    Ref<CCharacterBase> Opponent() const override { return TargetMonster; }
    void ForgetOpponent() override { TargetMonster = {}; }
    void FindOpponent() override;
    bool LooksForOpponents() const override { return isAutoSearchTarget; }
    bool IsOpponentInReach() const override { return IsTargetMonsterInAttackRange(); }
    Vector3 ReachOrigin() const override;
    void Strike() override;  // the target first, then whoever else stands in reach; in a fever all of them
    void GoOut() override { SetActiveWeaponAura(false); }

    void UpdateFigureSortingOrder() override;
    void Release() override;

 protected:
    void Dress(const CUserProfileData& profile);
    void KeepApart();  // steps aside from allies that stand in the same place

 private:
    std::vector<Ref<MonsterBase>> InReachOfBlow() const;
};

}  // namespace lamp
