#pragma once
#include "lampwright/battle/skills/CSkillBase.h"

namespace lamp {

class ChildTriggerEvent;
class VolleySkill;

// One of many things that a skill sends out. It flies, strikes and is done by itself; what it aims at is for
// its kind to say.
class SkillBlade : public Component {
 public:
    Ref<Figure> SA;
    std::string sound;  // of its launch
    std::string hitSound;

    bool Attack(VolleySkill& from, int number);  // false: there is nothing to aim at
    void Created() override;

 protected:
    virtual bool Aim(int number) = 0;  // takes its place and begins to move
    virtual void Hit() = 0;
    virtual void HandleComplete(const FigureEntry&) { End(); }
    void StrikeFrom(const Ref<MonsterBase>& target);
    void End() { Object().SetActive(false); }
    Ref<VolleySkill> skill;

 private:
    void HandleEvent(const FigureEntry& entry, const std::string& name);
};

// Throws blade after blade, as many as its row says, and is over when the last one is done. The blades are
// copies of the one in its template.
class VolleySkill : public CSkillBase {
 public:
    Ref<Figure> SA;  // a sign that comes first
    Ref<SkillBlade> blade;
    float interval = 0.05f;

    void Created() override;
    void Frame() override;

 protected:
    void Begin() override;

 private:
    void HandleSign(const FigureEntry&) { isThrowing = true; }
    Ref<SkillBlade> FreeBlade();
    void Throw();
    std::vector<Ref<SkillBlade>> blades;
    bool isThrowing = false;
    int thrown = 0;
    float waited = 0;
};

// Hovers beside its caster, then flies to its prey and falls on it.
class SeekingBlade : public SkillBlade {
 public:
    void LateFrame() override;

 protected:
    bool Aim(int number) override;
    void Hit() override { StrikeFrom(target); }
    void HandleComplete(const FigureEntry& entry) override;

 private:
    Ref<MonsterBase> FindPrey() const;
    Ref<MonsterBase> target;
    int number = 0;
    Vector3 start, offset;
    float flown = 0;  // of its way
};

// Sweeps ahead of its caster and strikes whom it touches.
class WaveBlade : public SkillBlade {
 public:
    Ref<ChildTriggerEvent> touch;
    void Created() override;

 protected:
    bool Aim(int number) override;
    void Hit() override;

 private:
    void HandleTriggerEvent2D(Ref<MonsterBase> monster);
    void HandleTriggerExit2D(Ref<MonsterBase> monster) { std::erase(touched, monster); }
    CSkillBase::Targets touched;
};

// Comes down somewhere around its caster, on all who stand there.
class RainBlade : public SkillBlade {
 protected:
    bool Aim(int number) override;
    void Hit() override;
};

// Falls on the first foe in reach.
class FallingBlade : public SkillBlade {
 protected:
    bool Aim(int number) override;
    void Hit() override { StrikeFrom(target); }

 private:
    Ref<MonsterBase> target;
};

}  // namespace lamp
