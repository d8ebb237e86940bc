#pragma once
#include "lampwright/battle/skills/ClipSkill.h"

namespace lamp {

// Skills that come along with great equipment and great partners, and do something of their own.

// Wakes one of the hero's resting skills.
class WakingSkill : public ClipSkill {
 protected:
    void Begin() override;
};

// Waits for the blow that would fell the hero. From then on nothing harms him for a while.
class LastStandSkill : public CSkillBase {
 public:
    Ref<Figure> SA;
    void Release() override;
    void Frame() override;

 protected:
    void Begin() override;

 private:
    void HandleTakeDamage(double damage);
    bool isStanding = false;
    float stood = 0;
};

// Rises, falls on the first foe in reach and shares its damage among all around him.
class DivingSkill : public ClipSkill {
 protected:
    void BeginClip() override;
    void Hit(SkillDamageType kind) override;
};

// Gives the hero health.
class HealingSkill : public ClipSkill {
 protected:
    void Begin() override;
    void HandleEvent(const FigureEntry& entry, const std::string& name) override;
};

// The mark that a foe bears: every blow hurts him more.
class CurseMark : public Component {
 public:
    Ref<Figure> SA, StartSA;

    void Attach(const Ref<MonsterBase>& monster, double value);
    void Remove() { Object().SetActive(false); }
    void LateFrame() override;
    void Disabled() override;  // also when its caster leaves

 private:
    Ref<MonsterBase> target;
    double skillValue = 0;
};

// Marks some foes. It ends after a while, or with the last of them.
class CursingSkill : public CSkillBase {
 public:
    std::vector<Ref<CurseMark>> marks;
    void Release() override;
    void FixedStep() override;

 protected:
    void Begin() override;

 private:
    float skillTime = 0;
};

}  // namespace lamp
