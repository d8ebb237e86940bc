#pragma once
#include "lampwright/data/charts/ChartLabels.h"

namespace lamp {

class Status;

// What things cost, how strong a fighter is, and what an awakening draws. A price of 0 always means that the
// step is not possible, never that it is free: callers refuse it.
class ChartFormulas : public ChartLabels {
 public:
    // None counts as a sheet without any power.
    double GetCombatPower(const Status* sheet) const {
        return GetAtkCombatPower(sheet) + GetDefCombatPower(sheet);
    }
    double GetAtkCombatPower(const Status* sheet) const;
    double GetDefCombatPower(const Status* sheet) const;

    // The price of the one step that reaches level + addedLevels.
    double GetEquipItemEnhanceCost(const CEquipItemData& row, int level, int addedLevels) const;
    double GetAccItemEnhanceCost(const CAccItemData& row, int level, int addedLevels) const;
    double GetPartnerEnhanceCost(const CPartnerData& row, int level, int addedLevels) const;

    // The price of all added levels together, which may run into the next band; `next` is none after the last
    // one.
    double GetCharacterEnhanceCost(const CCharacterEnhanceDataBase* row,
                                   const CCharacterEnhanceDataBase* next, float level,
                                   float addedLevels) const;
    // All that the second stat-point track has used up at a level.
    double GetStatPoint2UsageCost(float level) const;
    static int GetMaxStatPoint(int level) { return level < 1 ? 0 : 5 * level - 5; }

    // Draw a grade and a stat. Rates that do not sum to 1 draw nothing and leave the arguments as they are.
    void GetRandomAwaken(int& grade, int& statType) const;
    void GetRandomSuperAwaken(int& grade, int& statType, int slotGrade) const;

 private:
    double StatPoint2Cost(float level, float addedLevels) const;
};

}  // namespace lamp
