#pragma once
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/types/ItemTypes.h"
#include "lampwright/types/SkillTypes.h"

namespace lamp {

// A skill has one row for each of its awakening levels. It deals the sum of three parts; part k at a level is
// worth SkillDamage_k * (SkillDamage_k_Value + SkillDamage_k_Increase_Value * level).
struct CSkillData : CChartDataBase {
    int Awakening_Level = 0;
    SkillType Skill_Type{};
    SkillLabType Skill_Lab_Type{};
    GradeType Skill_Grade{};
    int HaveStat_Id = 0;
    double HaveStat_Value = 0, HaveStat_Upgrade_Value = 0;
    int LevelUp_Item_Id = 0;
    double LevelUp_Item_Value = 0, LevelUp_Item_Increase_Value = 0;
    float SkillDamage_1 = 0, SkillDamage_1_Value = 0, SkillDamage_1_Increase_Value = 0;
    float SkillDamage_2 = 0, SkillDamage_2_Value = 0, SkillDamage_2_Increase_Value = 0;
    float SkillDamage_3 = 0, SkillDamage_3_Value = 0, SkillDamage_3_Increase_Value = 0;
    float Skill_Range = 0;
    int Skill_Hits = 0;
    int Max_Hits = 0;  // targets
    float CoolTime = 0;
    double Mana_Cost = 0;
    int Decomposition_Goods_Id = 0;
    double Decomposition = 0;
    int Max_Level = 0, Max_Awakening_Level = 0;
    std::string Icon;
    int Open_Item_Id = 0;  // for a partner's skill: the partner
    int Stat_Damage_Id = 0;

    static void Describe(ColumnsOf<CSkillData> columns);
};
inline constexpr ListOf<CSkillData> SkillDataList;

// A slot in which a skill can be awakened. No chart holds these: who shows a slot makes them.
struct CSkillAwakeningData : CChartDataBase {
    int Skill_Awakening_Id = 0;
    GradeType Open_Grade{};
    int Open_Goods_Id = 0;
    double Open_Cost = 0;
    int Awakening_Goods_Id = 0;
    double Awakening_Cost = 0;

    static void Describe(ColumnsOf<CSkillAwakeningData> columns);
};

}  // namespace lamp
