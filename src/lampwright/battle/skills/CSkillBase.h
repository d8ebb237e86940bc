#pragma once
#include <vector>

#include "lampwright/battle/MonsterBase.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/skills/SkillStates.h"

namespace lamp {

// One cast at work: a pooled object that strikes with a copy of its caster's stats, taken at the cast, and
// ends by itself. Its figures are all those of its template, whose name is its key in the pool.
class CSkillBase : public Component {
 public:
    void UseSkill(CCharacterBase& caster, const InGameSkillDataPtr& skill);
    void SetActiveMeshRenderer(bool isActive);  // what it does goes on unseen
    std::string GetKeyName() const { return Object().Name(); }
    const CSkillData* SkillData() const { return inGameSkillData ? inGameSkillData->SkillData : nullptr; }
    virtual void Release();

    // For the parts of a skill that strike on their own.
    using Targets = std::vector<Ref<MonsterBase>>;
    CCharacterBase& Caster() const { return *eventInstigator; }
    int AwakenLevel() const { return inGameSkillData->AwakenLevel(); }
    Targets FindTargets(Vector3 middle, float reach) const;  // the first of the field, not the nearest
    Targets FindTargets() const { return FindTargets(Position(), SkillData()->Skill_Range); }
    void Strike(const Targets& targets, SkillDamageType kind, double share = 1) const;
    void Strike(const Ref<MonsterBase>& target, SkillDamageType kind, double share = 1) const;
    void ShakeCamera(float intensity, int count) const;

 protected:
    virtual void Begin() = 0;
    Vector3 Position() const { return Object().Position(); }
    void FollowCaster();

    Ref<CCharacterBase> eventInstigator;
    InGameSkillDataPtr inGameSkillData;
    Status skillStatus;
};

// The kind of hit that a clip's event stands for; false for any other event.
bool ReadHit(const std::string& event, SkillDamageType& kind);

}  // namespace lamp
