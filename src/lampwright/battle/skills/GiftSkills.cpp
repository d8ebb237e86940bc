/*
 * Skills that do more than strike: they hurry another skill, keep the hero from falling, dive
 * among foes, heal or curse. Three run on ClipSkill's course and replace single steps of it; the
 * last stand and the curse keep their own time and decide themselves when to end. The hero's
 * invincibility and the curse on a monster are lent, and are taken back when the skill or the mark
 * goes.
 */
#include "lampwright/battle/skills/GiftSkills.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/battle/DamageTextManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/skills/InGameSkillManager.h"

namespace lamp {

DESCRIBE(WakingSkill, ClipSkill)
DESCRIBE(LastStandSkill, CSkillBase, SA)
DESCRIBE(DivingSkill, ClipSkill)
DESCRIBE(HealingSkill, ClipSkill)
DESCRIBE(CurseMark, Component, SA, StartSA)
DESCRIBE(CursingSkill, CSkillBase, marks)

static Player& Hero() {
    return *InGameCharacterManager::Instance()->Player;
}

void WakingSkill::Begin() {
    ClipSkill::Begin();
    const Ref<InGameSkillManager> skills = InGameSkillManager::Instance();
    std::vector<InGameActiveSkillDataPtr> resting;
    // Empty slots and skills that are ready stay out of the draw, so the gift falls to one that
    // has to wait. With none waiting, only the clips play.
    for (const auto& skill : skills->GetEquipInGameActiveSkillData(skills->CurPresetNum))
        if (skill && !skill->IsReady()) resting.push_back(skill);
    if (resting.empty()) return;
    resting[static_cast<size_t>(random.Integer(0, static_cast<int>(resting.size())))]->CoolTime = 0.1f;
}

void LastStandSkill::Begin() {
    isStanding = false;
    stood = 0;
    FollowCaster();
    SA->Object().SetActive(false);
    // Listens from the cast on; nothing is seen and no time runs until a blow sets it off.
    Hero().OnTakeDamage.Add(this, &LastStandSkill::HandleTakeDamage);
}

void LastStandSkill::HandleTakeDamage(double damage) {
    Player& hero = Hero();
    constexpr float threshold = 0.1f;  // of his whole health
    if (hero.isInvincible) return;
    // With 1000 health in all and 300 left, a blow of 150 leaves 0.15 and is ignored; one of 250
    // leaves 0.05 and sets it off, and health becomes 1, not 50.
    if (static_cast<float>((hero.curHP - damage) / hero.CharacterStatus->TotalHp()) > threshold) return;
    hero.curHP = 1;
    hero.isInvincible = isStanding = true;
    inGameSkillData->ResetCooltime();
    SA->Object().SetActive(true);
    SA->Play("animation", true);
}

void LastStandSkill::Frame() {
    constexpr float length = 5;
    if (!isStanding) return;
    stood += clock.FrameTime() * clock.TimeScale();
    if (stood >= length) Release();
}

void LastStandSkill::Release() {
    Hero().OnTakeDamage.Remove(this, &LastStandSkill::HandleTakeDamage);
    // Only the invincibility given here is taken back, and only once; a cast that never came to
    // stand leaves the flag alone.
    if (std::exchange(isStanding, false)) Hero().isInvincible = false;
    CSkillBase::Release();
}

void DivingSkill::BeginClip() {
    // Jumps as the second clip begins, before its figure plays; with nobody in reach it stays.
    if (ClipNumber() == 1)
        if (const Targets targets = FindTargets(); !targets.empty())
            Object().SetPosition(targets.front()->Position());
    ClipSkill::BeginClip();
}

void DivingSkill::Hit(SkillDamageType kind) {
    const Targets targets = FindTargets();
    // Four foes take a quarter each; the max avoids a division by zero when there is none.
    Strike(targets, kind, 1.0 / static_cast<double>(std::max<size_t>(targets.size(), 1)));
}

void HealingSkill::Begin() {
    // Must come before ClipSkill::Begin, which places and turns the figure by this character.
    eventInstigator = &Hero();  // whom it follows
    Object().SetPosition(Hero().Position());
    ClipSkill::Begin();
}

void HealingSkill::HandleEvent(const FigureEntry&, const std::string& name) {
    if (name != "heal") return;
    const CSkillData& row = *SkillData();
    const float level = static_cast<float>(inGameSkillData->Level());
    const double whole = Hero().CharacterStatus->TotalHp();
    // With 1000 in all, a value of 0.05, 0.01 more per level and level 5, a tenth or 100 is due;
    // at 950 only the missing 50 is given.
    const double healed = std::min(
        whole * (row.SkillDamage_1_Value + level * row.SkillDamage_1_Increase_Value), whole - Hero().curHP);
    if (healed <= 0) return;
    Hero().AddCurHp(healed);
    damageTexts.ShowDamageText(Position(), -healed, true, {});
}

void CurseMark::Attach(const Ref<MonsterBase>& monster, double value) {
    target = monster;
    skillValue = value;
    target->CharacterStatus->CurseDebuff_Per += skillValue;
    const float scale = std::max(target->MonsterData->Monster_Scale * 0.5f, 1.f);
    Object().SetLocalScale({scale, scale, scale});
    Object().SetActive(true);
    SA->Play("animation", true);
    StartSA->Play("start", false);
    LateFrame();
}

void CurseMark::Disabled() {
    // Takes off exactly what Attach added. Clearing the target afterwards keeps a second call from
    // doing it again.
    if (target) target->CharacterStatus->CurseDebuff_Per -= skillValue;
    target = {};
}

void CurseMark::LateFrame() {
    if (!target || !target->IsAlive()) return Remove();
    Object().SetPosition(target->Position());
    SA->order = target->SA->order + 4;
    StartSA->order = target->SA->order + 5;
}

void CursingSkill::Begin() {
    skillTime = 0;
    FollowCaster();
    const CSkillData& row = *SkillData();
    const float level = inGameSkillData->UserSkillData ? static_cast<float>(inGameSkillData->Level()) : 1;
    const float worth =
        row.SkillDamage_1 * (row.SkillDamage_1_Value + level * row.SkillDamage_1_Increase_Value) +
        row.SkillDamage_2 * (row.SkillDamage_2_Value + level * row.SkillDamage_2_Increase_Value) +
        row.SkillDamage_3 * (row.SkillDamage_2_Value + level * row.SkillDamage_3_Increase_Value);
    const Targets targets = FindTargets();
    for (size_t i = 0; i < marks.size() && i < targets.size(); ++i)
        marks[i]->Attach(targets[i], skillStatus.PartnerSkillDamage_Per * worth);
}

void CursingSkill::FixedStep() {
    constexpr float length = 10;
    skillTime += clock.FixedStepTime() * clock.TimeScale();
    const auto isWorn = [](const Ref<CurseMark>& mark) { return mark->Object().IsActive(); };
    // Ends by time or with the last mark; if no mark was given out at the cast, the first step
    // already ends it.
    if (skillTime >= length || std::ranges::none_of(marks, isWorn)) Release();
}

void CursingSkill::Release() {
    for (const Ref<CurseMark>& mark : marks) mark->Remove();
    CSkillBase::Release();
}

}  // namespace lamp
