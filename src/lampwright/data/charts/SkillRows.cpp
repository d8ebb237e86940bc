/*
 * Lists the chart columns that fill a skill's row and an awakening slot, each after the columns of
 * CChartDataBase.
 */
#include "lampwright/data/charts/SkillRows.h"

namespace lamp {

// No step follows the reading, so Data_Id stays as the base leaves it.
void CSkillData::Describe(ColumnsOf<CSkillData> columns) {
    CChartDataBase::Describe(columns);
    READ(Awakening_Level, Skill_Type, Skill_Lab_Type, Skill_Grade)
    READ(HaveStat_Id, HaveStat_Value, HaveStat_Upgrade_Value)
    READ(LevelUp_Item_Id, LevelUp_Item_Value, LevelUp_Item_Increase_Value)
    READ(SkillDamage_1, SkillDamage_1_Value, SkillDamage_1_Increase_Value)
    READ(SkillDamage_2, SkillDamage_2_Value, SkillDamage_2_Increase_Value)
    READ(SkillDamage_3, SkillDamage_3_Value, SkillDamage_3_Increase_Value)
    READ(Skill_Range, Skill_Hits, Max_Hits, CoolTime, Mana_Cost, Decomposition_Goods_Id, Decomposition)
    READ(Icon, Max_Level, Max_Awakening_Level, Open_Item_Id, Stat_Damage_Id)
}

// Skill_Awakening_Id is not copied into Data_Id here; code that looks a slot up has to know which
// of the two it means.
void CSkillAwakeningData::Describe(ColumnsOf<CSkillAwakeningData> columns) {
    CChartDataBase::Describe(columns);
    READ(Skill_Awakening_Id, Open_Grade, Open_Goods_Id, Open_Cost, Awakening_Goods_Id, Awakening_Cost)
}

}  // namespace lamp
