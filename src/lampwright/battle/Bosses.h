#pragma once
#include <vector>

#include "lampwright/battle/MonsterBase.h"

namespace lamp {

// Towers over everybody: fights stand before it, not behind its back.
class Giant : public MonsterBase {
 public:
    Ref<SceneObject> HeadTr;  // what the camera looks at

    void UpdateFigureSortingOrder() override;
    Vector3 HitPoint() const override;
};

// The Snuffer, against whom the whole world fights. It bears everything; half of the hits that find it idle
// make it start, with a flash around its body.
class Monster_WorldBoss_Dungeon : public Giant {
 public:
    std::vector<Ref<Figure>> HitEffectSAs;
    Ref<SceneObject> BodyTr;  // the flashes are around it

    void Init() override;
    void Setup(const CMonsterData* monster, double attack, double hp) override;
    void SetupCharacterSkeleton() override {}

 protected:
    void Suffer(double damage, const Ref<CCharacterBase>& attacker) override;

 private:
    void CheckAndShowHitEffect();
    void HideEnded(const FigureEntry& entry);
    int lastHitEffectSortingOrder = 0;
};

// The Colossus of the guilds' damage contest: body, arm and the ground under it move apart. It bears
// everything, and the ground breaks further with every step of damage.
class Monster_GuildDPS_Dungeon : public Giant {
 public:
    Ref<Figure> ArmSA, EarthSA;
    Ref<SceneObject> EarthScaleTR;

    void ChangeEarthScale(int personalId);
    void PlayAll(const std::string& clip, bool isLooping);  // "idle" or "hit"

    void Init() override;
    void Setup(const CMonsterData* monster, double attack, double hp) override;
    void SetupCharacterSkeleton() override {}
    void UpdateFigureSortingOrder() override;
    void SetMaterialColor(Colour colour) override;
    void SetMaterialTintColor(Colour colour) override;

 protected:
    void Suffer(double damage, const Ref<CCharacterBase>& attacker) override;
};

// The giant under the dark globe: bears everything and shudders.
class Monster_Atlas_Dungeon : public Giant {
 public:
    void Init() override;
    void SetupCharacterSkeleton() override {}

 protected:
    void Suffer(double damage, const Ref<CCharacterBase>& attacker) override;
};

// The Moon Hare, whom a guild fights together: two phases, each with its round of blows. Who strikes it is
// told, until the blow that fells it.
class Monster_Rabbit_GuildRaid : public Giant {
 public:
    Event<Ref<CCharacterBase>, double> OnTakeDamage;
    int curAttackCount = 1;

    int CurPhase() const { return curPhase; }
    void ChangePhase(int phase);

    void Init() override;
    void Setup(const CMonsterData* monster, double attack, double hp) override;
    void SetupCharacterSkeleton() override;
    void ShowHitEffect(DamageType damageType, const CSkillData* skillData) override;
    void Release() override;

 protected:
    void Suffer(double damage, const Ref<CCharacterBase>& attacker) override;

 private:
    int curPhase = 1;
};

}  // namespace lamp
