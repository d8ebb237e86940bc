/*
 * Carries a cast from its start to its return to the pool. UseSkill binds caster and skill, copies
 * the caster's stats and moves the object to him before the derived class's Begin runs.
 * FindTargets and Strike read what was bound there, so neither works before a first UseSkill.
 */
#include "lampwright/battle/skills/CSkillBase.h"

#include <algorithm>

#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/skills/InGameSkillManager.h"

namespace lamp {

DESCRIBE(CSkillBase, Component)

bool ReadHit(const std::string& event, SkillDamageType& kind) {
    // The order here is that of SkillDamageType, which is counted from 1: "dot_damage" is found at
    // index 1 and becomes 2. For any other name, kind stays as it was.
    constexpr std::string_view names[] = {"damage", "dot_damage", "big_damage"};
    const auto found = std::ranges::find(names, event);
    if (found == std::end(names)) return false;
    kind = static_cast<SkillDamageType>(found - std::begin(names) + 1);
    return true;
}

void CSkillBase::UseSkill(CCharacterBase& caster, const InGameSkillDataPtr& skill) {
    eventInstigator = &caster;
    inGameSkillData = skill;
    skillStatus = *caster.CharacterStatus;
    Object().SetPosition(caster.Position());
    Begin();
}

void CSkillBase::SetActiveMeshRenderer(bool isActive) {
    for (const Ref<Figure>& figure : Object().AllBelow<Figure>(true)) figure->visible = isActive;
}

void CSkillBase::Release() {
    if (const Ref<InGameSkillManager> skills = InGameSkillManager::Instance()) skills->Release(this);
}

CSkillBase::Targets CSkillBase::FindTargets(Vector3 middle, float reach) const {
    // A row with 0 or less still allows one foe. With a limit of 3 and five foes in reach, the
    // first three of the Monsters list are taken.
    const size_t most = static_cast<size_t>(std::max(SkillData()->Max_Hits, 1));
    Targets targets;
    for (const Ref<MonsterBase>& monster : InGameCharacterManager::Instance()->Monsters) {
        if (targets.size() == most) break;
        if (monster && monster->IsAlive() && Distance(middle, monster->Position()) <= reach)
            targets.push_back(monster);
    }
    return targets;
}

void CSkillBase::Strike(const Targets& targets, SkillDamageType kind, double share) const {
    for (const Ref<MonsterBase>& target : targets) Strike(target, kind, share);
}

// One that another blow has just felled is passed over.
void CSkillBase::Strike(const Ref<MonsterBase>& target, SkillDamageType kind, double share) const {
    if (!target || !target->IsAlive()) return;
    // Only share scales the amount here, so 0.25 deals a quarter of the copied stats' total; row,
    // kind and level go along with the blow.
    target->TakeDamage({.amount = skillStatus.TotalDamage() * share,
                        .damageType = DamageType::SkillAttack,
                        .skillData = SkillData(),
                        .skillDamageType = kind,
                        .skillLevel = inGameSkillData->Level()},
                       skillStatus);
}

void CSkillBase::FollowCaster() {
    Object().SetParent(Ref<SceneObject>(&eventInstigator->Object()));
}

void CSkillBase::ShakeCamera(float intensity, int count) const {
    if (const Ref<InGameSceneManager> scene = InGameSceneManager::Instance())
        scene->ShakeCamera(intensity, 0.05f, count);
}

}  // namespace lamp
