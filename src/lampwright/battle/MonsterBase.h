#pragma once
#include <array>
#include <string>

#include "lampwright/battle/CCharacterBase.h"
#include "lampwright/data/charts/Rows.h"

namespace lamp {

class UIHPBar;

// An enemy: a row of the monster chart with the attack and health of its stage. What it does follows from the
// row's kind of detection and from its target, usually the hero. Pooled: it is set up anew at each spawn.
class MonsterBase : public CCharacterBase {
 public:
    Ref<lamp::UIHPBar> UIHPBar;
    Ref<CCharacterBase> Target;
    const CMonsterData* MonsterData = nullptr;
    std::array<Colour, 4> hitColors{}, hitTintColors{};  // by element
    float hitEffectTime = 0;
    RoutineHandle hitEffect;
    Colour materialColor, materialTintColor{0, 0, 0, 1};

    virtual void Setup(const CMonsterData* monster, double attack, double hp);
    virtual void ShowHitEffect(DamageType damageType, const CSkillData* skillData);
    void SetHitEffectColors(const std::array<Colour, 4>& colors, const std::array<Colour, 4>& tints);
    bool IsDeadComplete() const { return IsDead() && !Object().IsActive(); }
    bool IsAlive() const { return Object().IsActive() && !IsDead(); }

    void Init() override;
    void SetupCharacterSkeleton() override;
    void UpdateFigureSortingOrder() override;
    void TakeDamage(const Hit& hit, CCharacterBase& eventInstigator) override;
    void TakeDamage(const Hit& hit, const Status& status) override;
    void Release() override;

    // Where it strikes at, and how far that is.
    Vector3 TargetPoint() const;
    float TargetDistance() const { return Distance(Position(), TargetPoint()); }
    bool IsTargetDetected() const;
    bool IsTargetInTrackingRange() const;
    bool IsTargetInFightRange() const;

    virtual Vector3 HitPoint() const { return Position(); }  // where sparks fly
    virtual std::string ChooseAttack() const { return "attack"; }

 protected:
    // What a hit does to it, after everybody has seen it. The attacker of a skill is the hero.
    virtual void Suffer(double damage, const Ref<CCharacterBase>& attacker);
    void Endure(double damage);  // without ever falling
    void ShowSpark(DamageType damageType, const CSkillData* skillData);
    void Wear(const std::vector<std::string>& skins);

 private:
    double nextSpark = 0;
    void ShowHit(double damage, const Critical& critical, const Hit& hit);
    Routine HitEffectRoutine();
    void ShowFlash(float part);
};

}  // namespace lamp
