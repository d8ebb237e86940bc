#pragma once
#include "lampwright/types/StatTypes.h"

namespace lamp {

class StatusDefaultData;

// A fighter's stats, one field a kind. A multiplier is neutral at 1, everything else at 0; a new sheet is all
// 0, so fighters start from the default stats.
class Status {
 public:
#define KIND(name, number, field, Type) Type field = 0;
#include "lampwright/types/StatusKinds.inc"
#undef KIND

    // Numbers that name no kind are ignored and read as 0. Some kinds are kept no more exact than a float.
    void SetupStatusValue(StatusType kind, double value);
    void AddStatusValue(StatusType kind, double value);
    double GetStatusValue(StatusType kind) const;
    void SetDefaultStatData(const StatusDefaultData& defaults);
    Status& CopyTo(
        const Status* source);  // the values flow from the argument into this sheet; none empties it

    double TotalDamage() const;  // attack times every attack multiplier
    double TotalHp() const {
        return Hp * Hp_Per * AgainHp_Per * BodyHp_Per * AuraHp_Per;
    }
    double TotalMana() const {
        return Mana * Mana_Per;
    }
    double TotalHPRecovery() const {
        return HpRecovery * HpRecovery_Per;
    }
    double TotalManaRecovery() const {
        return ManaRecovery * ManaRecovery_Per;
    }
    double TotalHpDrain() const {
        return HpDrain * HpDrain_Per;
    }
    double TotalAttackSpeed() const {
        return AttackSpeed * AttackSpeed_Per;
    }
    double TotalMoveSpeed() const {
        return MoveSpeed * MoveSpeed_Per;
    }
    double TotalDefence() const {
        return Defence * Defence_Per * BodyDefence_Per * AuraDefence_Per;
    }
    float TotalNormalAttackRange() const {
        return NormalAttackRange * NormalAttackRange_Per;
    }
    float TotalFeverAttackRange() const {
        return static_cast<float>(FeverAttackRange_Per * TotalNormalAttackRange());
    }
    float TotalFeverAttackAngle() const {
        return static_cast<float>(FeverNormalAttackAngle_Per * NormalAttackAngle);
    }

    // Critical hits double from tier to tier; the highest tier with a chance above 0 is the one in use.
    float CurCritical() const;
    float PrevCritical() const;
    float CriticalRate_Per() const;
    float Critical() const;  // draws for every tier; the highest that succeeds holds

 private:
    int CriticalTier() const;  // 0: none
};

}  // namespace lamp
