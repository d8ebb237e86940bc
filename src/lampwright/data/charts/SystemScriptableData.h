#pragma once
#include <string>
#include <vector>

#include "engine/base/SlotMap.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

enum class DungeonType;
enum class UniverseType;
struct CSummonData;
struct CSystemData;

// Jewels for the highest stage of the day.
struct CDailyRankRewardData {
    int StageLevel_Min = 0, StageLevel_Max = 0;
    int Reward_Id = 0;
    double Reward_Value = 0;
};

// The game's tunables: costs, limits, timings and rates. Each has a built-in value that a row of the system
// chart can replace; a row that no tunable knows changes nothing.
class SystemScriptableData {
 public:
#define TUNABLE(Type, name, ...) Type name{__VA_ARGS__};
#include "lampwright/data/charts/Tunables.inc"
#undef TUNABLE
    int AuraPieceConvertGoodsValue = 2;  // the chart calls it "AuraPiece_Convert_Goods_Value"

    // These no chart can set.
    int Summon_Partner_MaxLevel = 1, Summon_Gogo_MaxLevel = 1;
    int Summon_Partner_RepeatReward = 0, Summon_Gogo_RepeatReward = 0;
    int DungeonRing_Max_Step = 100;
    float Atlas_Limit_Time = 30;
    int Atlas_Monster_Id = 12603;
    int Weekly_HotTime_Start_Hour = 9, Weekly_HotTime_Duration = 6;  // on Saturdays and Sundays

    // Families of rows, "GogoReward_Rates_100": one entry for each hundred stages or each planet.
    SlotMap<int, std::vector<float>> GogoReward_Rates;
    SlotMap<int, std::vector<double>> Wave_Reward_Values;
    SlotMap<int, std::vector<float>> PowerAwakening_Step_Stat_Values;
    std::vector<CDailyRankRewardData> DailyRankRewardDataList;

    void SetData(const CSystemData& row);

    int GetMaxSummonLevel(SummonType kind) const;
    int GetMaxSummonLevel(const CSummonData& row) const;
    int GetSummonRepeatRewardIds(SummonType kind) const;
    int GetSummonRepeatRewardIds(const CSummonData& row) const;
    // A button without a price cannot be paid: it costs more than anybody has.
    double GetSummonCost(SummonType kind, int position) const;
    const std::vector<int>* GetSummonCounts(SummonType kind) const;
    int GetSummonCount(SummonType kind, int position) const;  // 0: there is no such button
    double GetAwakeningCost(GradeType grade) const;
    double GetAwakeningLockCost(GradeType grade) const;
    int GetDungeonMaxStep(DungeonType kind) const;
    int GetPartnerCombineValue(GradeType grade) const;
    double GetPowerAwakeningStepStatValue(UniverseType planet, GradeType grade) const;
    const std::vector<double>* GetWaveRewardValues(int stage, int lastStage) const;  // none without any

 private:
    void SetFamilyEntry(const CSystemData& row);
};
inline constexpr Charted<SystemScriptableData> Tunables;

}  // namespace lamp
