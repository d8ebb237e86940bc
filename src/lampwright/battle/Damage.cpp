/*
 * Works out how an attacker's sheet changes an amount of damage. One step rolls for the critical
 * tiers and reports them through its Critical argument, one multiplies in the increases for the
 * kind of hit and the content being played, and one returns the factor of a skill, which is 1 for
 * other hits. They keep no state of their own and leave the sheet as it is.
 */
#include "lampwright/battle/Damage.h"

#include <algorithm>
#include <iterator>

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

// A failed roll still deals the tier below. Beyond every critical hit wait two more, each behind the one
// before.
double RollCritical(double amount, const Status& attacker, Critical& critical) {
    // With 100 damage, a lower tier of 2, a failed roll and a CriticalDamage_Per of 1.5, the
    // amount becomes 200 and then 300, while isCritical stays false.
    critical.multiple = attacker.PrevCritical();
    critical.isCritical = CGameUtils::GetRandomResult(attacker.CriticalRate_Per() * 100);
    if (critical.isCritical) critical.multiple = attacker.CurCritical();
    amount *= critical.multiple;
    if (!critical.isCritical && critical.multiple <= 1) return amount;
    const SystemScriptableData& tunables = Tunables();
    // A failed first roll with a multiple above 1 gets here too, so kind can be Vorqritical while
    // isCritical is false.
    if (!CGameUtils::getPercent(attacker.VorqriticalRate_Per * 100)) {
        critical.kind = CriticalDamageType::NormalCritical;
        return amount * attacker.CriticalDamage_Per;
    }
    critical.kind = CriticalDamageType::Vorqritical;
    amount *= tunables.Vorqritical_Multiple * (attacker.CriticalDamage_Per + attacker.VorqriticalDamage_Per);
    if (!CGameUtils::GetRandomResult(attacker.ZelriticalRate_Per * 100)) return amount;
    critical.kind = CriticalDamageType::Zelritical;
    return amount * tunables.Zelritical_Multiple * attacker.ZelriticalDamage_Per;
}

double Increased(double amount, const Status& attacker, const Hit& hit) {
    if (hit.damageType == DamageType::FeverAttack) amount *= attacker.FeverAttackDamage_Per;
    if (hit.damageType == DamageType::NormalAttack)
        amount *= attacker.NormalAttackDamage_Per * attacker.AgainNormalAttackDamage_Per;
    // These multiply and do not add up: two increases of 1.5 make 2.25. The neutral value is
    // therefore 1, and a single 0 would wipe out the whole damage.
    static constexpr double Status::*increases[] = {
        &Status::DamageIncrease_Per,     &Status::AgainDamageIncrease_Per,
        &Status::BodyDamageIncrease_Per, &Status::EvolutionDamageIncrease_Per,
        &Status::RuneDamage_Per,         &Status::DecoDamage_Per,
        &Status::AtlasDamage_Per,        &Status::OrcDamage_Per,
        &Status::SuperAwakenDamage_Per,  &Status::PenetDamage_Per,
        &Status::PvPDamage_Per,          &Status::AuraDamage_Per};
    for (const auto increase : increases) amount *= attacker.*increase;
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    const bool isGuildContent = scene && (scene->CurInGameType == InGameType::GuildBossRaid_Rabbit ||
                                          scene->CurInGameType == InGameType::GuildDPS);
    // Without a scene the guild factor is left out.
    return isGuildContent && Game().gameType == GameType::InGame ? amount * attacker.GuildContentDamage_Per
                                                                 : amount;
}

static double ElementMultiple(const Status& attacker, SkillLabType element) {
    switch (element) {
        case SkillLabType::Fire:
            return attacker.FireSkillDamage_Per;
        case SkillLabType::Water:
            return attacker.WaterSkillDamage_Per;
        case SkillLabType::Holy:
            return attacker.HolySkillDamage_Per;
        case SkillLabType::Dark:
            return attacker.DarkSkillDamage_Per;
        case SkillLabType::None:
            return attacker.NoneTypeSkillDamage_Per;
    }
    return 1;
}

double SkillMultiple(const Status& attacker, const Hit& hit) {
    if (hit.damageType != DamageType::SkillAttack || !hit.skillData) return 1;
    const CSkillData& skill = *hit.skillData;
    const float level = static_cast<float>(std::max(hit.skillLevel, 0));
    // Each damage type has its own base and growth. A base of 2 with an increase of 0.1 gives 2.5
    // at level 5, and level 0 or below gives the bare base.
    const float coefficient = hit.skillDamageType == SkillDamageType::BigDamage
                                  ? skill.SkillDamage_3_Value + skill.SkillDamage_3_Increase_Value * level
                              : hit.skillDamageType == SkillDamageType::DotDamage
                                  ? skill.SkillDamage_2_Value + skill.SkillDamage_2_Increase_Value * level
                                  : skill.SkillDamage_1_Value + skill.SkillDamage_1_Increase_Value * level;
    const double multiple = attacker.SkillAttackDamage_Per * coefficient * attacker.DecoSkill_Per;
    // Partner and passive skills leave here, so neither the element nor a stat of their own counts
    // for them.
    if (skill.Skill_Type == SkillType::PartnerSkill) return multiple * attacker.PartnerSkillDamage_Per;
    if (skill.Skill_Type == SkillType::Passive) return multiple * attacker.PassiveDamage_Per;
    if (skill.Skill_Type != SkillType::Active) return multiple;
    constexpr int firstSkill = 20001, firstKind = 601;  // each of the sixteen has a stat of its own
    // Skill 20003 has place 2 and reads stat 603. An id outside 20001 to 20016 gets the neutral 1.
    const int place = skill.Data_Id - firstSkill;
    const double own =
        place >= 0 && place < 16 ? attacker.GetStatusValue(static_cast<StatusType>(firstKind + place)) : 1;
    return multiple * ElementMultiple(attacker, skill.Skill_Lab_Type) * own;
}

}  // namespace lamp
