/*
 * Ties the columns of the hero's growth charts to the fields of their rows. Each Describe declares
 * the columns of CChartDataBase first and its own after them. Where a chart spreads one list over
 * several columns, these are brought together into a vector, and two such vectors of a row belong
 * together by index, so their column lists have to keep the same length and order.
 */
#include "lampwright/data/charts/GrowthRows.h"

namespace lamp {

void CAwakeningGradeData::Describe(ColumnsOf<CAwakeningGradeData> columns) {
    CChartDataBase::Describe(columns);
    READ(Awakening_GradeRate_Id, Grade, Rate, Icon)
}

void CAwakeningStatRateData::Describe(ColumnsOf<CAwakeningStatRateData> columns) {
    CChartDataBase::Describe(columns);
    READ(Awakening_StatRate_Id, Stat_Id, Rate)
}

void CAwakeningStatData::Describe(ColumnsOf<CAwakeningStatData> columns) {
    CChartDataBase::Describe(columns);
    READ(Limited_Grade, Stat_Type, Grade, Min_Value, Max_Value)
}

void CSuperAwakenLevelData::Describe(ColumnsOf<CSuperAwakenLevelData> columns) {
    CChartDataBase::Describe(columns);
    READ(SuperAwaken_Id, Grade, Unlock_Level, Require_Goods_Value)
}

// Each grade has two fields here, a chance and a vector that takes both ends of the value range
// from one column. A further grade needs a field in both groups; CPowerAwakeningData keeps the
// same six grades in lists instead.
void CSuperAwakenStatData::Describe(ColumnsOf<CSuperAwakenStatData> columns) {
    CChartDataBase::Describe(columns);
    READ(SuperPoint_Awaken_Id, SuperAwaken_Grade, Stat_Id, Stat_Ratio)
    READ(Stat_Grade_D, Stat_Grade_C, Stat_Grade_B, Stat_Grade_A, Stat_Grade_S, Stat_Grade_SS)
    READ(Stat_Grade_D_Stat_Min_Max_Value, Stat_Grade_C_Stat_Min_Max_Value, Stat_Grade_B_Stat_Min_Max_Value)
    READ(Stat_Grade_A_Stat_Min_Max_Value, Stat_Grade_S_Stat_Min_Max_Value, Stat_Grade_SS_Stat_Min_Max_Value)
}

void CPowerAwakeningData::Describe(ColumnsOf<CPowerAwakeningData> columns) {
    CChartDataBase::Describe(columns);
    READ(PowerAwakening_Id, PowerAwakening_Type, Slot_Id, Stat_Id, Used_Item_Id, Used_Item_Value)
    columns.ReadElements({"D_Rate", "C_Rate", "B_Rate", "A_Rate", "S_Rate", "SS_Rate"},
                         &CPowerAwakeningData::Rates);
    // Same order of grades as the rates above, since the place in the list is all that tells the
    // grade: index 0 is D and index 5 is SS, so Rates[3] and Values[3] both come from the A
    // columns.
    columns.ReadElements({"D_Value", "C_Value", "B_Value", "A_Value", "S_Value", "SS_Value"},
                         &CPowerAwakeningData::Values);
}

void CBodyData::Describe(ColumnsOf<CBodyData> columns) {
    CChartDataBase::Describe(columns);
    READ(Body_Id, Step, Rate, Rate_Decrease, Fail_Increase_Rate, Upgrade_Goods_Id, Upgrade_Goods_Value)
    columns.Gather(Numbered("Slot_Id_{}", 7), &CBodyData::Slot_Ids);
    // Seven columns, as for the ids above: a slot finds its stat and its value at the same index,
    // so the two counts change together.
    columns.Gather(Numbered("Slot_Value_{}", 7), &CBodyData::Slot_Values);
}

void CRuneData::Describe(ColumnsOf<CRuneData> columns) {
    CChartDataBase::Describe(columns);
    READ(Color, Slot, Icon)
    columns.Gather(Numbered("HaveStat_Id_{}", 5), &CRuneData::HaveStat_Ids);
    // Five, to match the stat ids it is paired with.
    columns.Gather(Numbered("HaveStat_Value_{}", 5), &CRuneData::HaveStat_Values);
}

void CRuneSummonData::Describe(ColumnsOf<CRuneSummonData> columns) {
    CChartDataBase::Describe(columns);
    READ(Level, Exp_Start, Exp_End, Need_Goods_Id, Need_Goods_Value, Reward_Id, Reward_Value)
}

void CStarData::Describe(ColumnsOf<CStarData> columns) {
    CChartDataBase::Describe(columns);
    READ(Star_Id, Skill_Lab_Type, Star_Type, Slot_Type, Stat_Id, Stat_Value, Stat_Upgrade_Value)
    READ(LevelUp_Item_Id, LevelUp_Item_Value, LevelUp_Item_Increase_Value)
    READ(Max_Level, Need_Star_Id, SlotOpen_Item_Id, SlotOpen_Item_Value)
    columns.Cell("Position", [](CStarData& row, CellView cell) {
        // The cell holds a list of numbers, while the field is a Vector2, so it goes through a
        // vector first.
        std::vector<float> place;
        CellFault fault = ReadCell(place, cell);
        // With fewer than two numbers the position stays as it was, and place[1] is not touched.
        // Further numbers are ignored: 1.5, 2 and 9 give {1.5, 2}.
        if (place.size() >= 2) row.Position = {place[0], place[1]};
        return fault;
    });
}

void CCollectionData::Describe(ColumnsOf<CCollectionData> columns) {
    CChartDataBase::Describe(columns);
    READ(Collection_Id, Collection_Type, Need_Item_Ids, Reward_Id, Reward_Value, Reward_Increase_Value)
    READ(HaveStat_1_Id, HaveStat_1_Value, HaveStat_1_Upgrade_Value, Total_Level_Cap, Total_Awakening_Cap)
}

void CComputerData::Describe(ColumnsOf<CComputerData> columns) {
    CChartDataBase::Describe(columns);
    READ(Computer_Id, HaveStat_1_Id, HaveStat_1_Value, HaveStat_1_Upgrade_Value)
    READ(LevelUp_Item_Id, LevelUp_Item_Value, LevelUp_Item_Increase_Value, Max_Level)
}

// This row has no default constructor, unlike the others here: its id and rate must be given when
// it is made.
void CComputerRateData::Describe(ColumnsOf<CComputerRateData> columns) {
    CChartDataBase::Describe(columns);
    READ(ComputerRate_Id, Rate)
}

void CCharLevelData::Describe(ColumnsOf<CCharLevelData> columns) {
    CChartDataBase::Describe(columns);
    READ(Level_Id, Exp)
    READ_STRICTLY(Reward_Ids, Reward_Values)
}

void CCharGradeData::Describe(ColumnsOf<CCharGradeData> columns) {
    CChartDataBase::Describe(columns);
    READ(CharGrade_Id, CharGrade_Type, NeedGrade_Id, Level)
    READ(Weapon_Id, Weapon_Awakening_Level, Armor_Id, Armor_Awakening_Level)
    READ_IF_PRESENT(Reward_Ids, Reward_Values)
    columns.ReadElements({"HaveStat_2_Id", "HaveStat_1_Id"}, &CCharGradeData::HaveStat_Ids);
    // The order has to be that of the ids above, HaveStat_2 at index 0 and HaveStat_1 at index 1,
    // or each stat would get the other's value.
    columns.ReadElements({"HaveStat_2_Value", "HaveStat_1_Value"}, &CCharGradeData::HaveStat_Values);
    READ(AnimationName, Grade)
}

}  // namespace lamp
