#pragma once
#include "lampwright/core/Status.h"

namespace lamp {

struct CSkillData;

enum class DamageType { NormalAttack = 0, SkillAttack = 1, FeverAttack = 2 };
enum class SkillDamageType { Damage = 1, DotDamage = 2, BigDamage = 3 };

// How far a critical hit went.
enum class CriticalDamageType { NormalCritical = 0, Vorqritical = 1, Zelritical = 2 };

// What an attacker sends on its way; the target works out what arrives.
struct Hit {
    double amount = 0;
    DamageType damageType = DamageType::NormalAttack;
    const CSkillData* skillData = nullptr;
    SkillDamageType skillDamageType = SkillDamageType::Damage;
    int skillLevel = 1;
};

struct Critical {
    double multiple = 1;
    bool isCritical = false;  // the highest tier that the attacker has
    CriticalDamageType kind = CriticalDamageType::NormalCritical;
};

// The steps of the damage formula that both kinds of attacker share, from the attacker's sheet.
double RollCritical(double amount, const Status& attacker, Critical& critical);
double Increased(double amount, const Status& attacker, const Hit& hit);
double SkillMultiple(const Status& attacker, const Hit& hit);

}  // namespace lamp
