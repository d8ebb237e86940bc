#pragma once
#include "engine/base/Geometry.h"
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/types/CollectionTypes.h"
#include "lampwright/types/ItemTypes.h"
#include "lampwright/types/SkillTypes.h"

namespace lamp {

// Rows of the charts by which the hero grows beside his equipment: awakenings, body, runes, stars,
// collections, relics, levels and grades. Rates are fractions of 1.

struct CAwakeningGradeData : CChartDataBase {
    int Awakening_GradeRate_Id = 0;
    GradeType Grade{};
    float Rate = 0;
    std::string Icon;

    static void Describe(ColumnsOf<CAwakeningGradeData> columns);
};
inline constexpr ListOf<CAwakeningGradeData> AwakeningGradeDataList;

struct CAwakeningStatRateData : CChartDataBase {
    int Awakening_StatRate_Id = 0;
    int Stat_Id = 0;
    float Rate = 0;

    static void Describe(ColumnsOf<CAwakeningStatRateData> columns);
};
inline constexpr ListOf<CAwakeningStatRateData> AwakeningStatRateDataList;

// From what to what an awakened stat can be worth.
struct CAwakeningStatData : CChartDataBase {
    GradeType Limited_Grade{};
    int Stat_Type = 0;
    GradeType Grade{};
    float Min_Value = 0, Max_Value = 0;

    static void Describe(ColumnsOf<CAwakeningStatData> columns);
};
inline constexpr GroupedOf<GradeType, CAwakeningStatData> DicAwakeningStatDataList;

struct CSuperAwakenLevelData : CChartDataBase {
    int SuperAwaken_Id = 0;
    GradeType Grade{};
    int Unlock_Level = 0;
    int Require_Goods_Value = 0;

    static void Describe(ColumnsOf<CSuperAwakenLevelData> columns);
};
inline constexpr ListOf<CSuperAwakenLevelData> SuperPointDataList;

struct CSuperAwakenStatData : CChartDataBase {
    int SuperPoint_Awaken_Id = 0;
    GradeType SuperAwaken_Grade{};  // of the slot
    int Stat_Id = 0;
    float Stat_Ratio = 0;  // among the rows of the same slot grade
    // Chances of each grade that can be drawn; those of the chart's first row count.
    float Stat_Grade_D = 0, Stat_Grade_C = 0, Stat_Grade_B = 0, Stat_Grade_A = 0, Stat_Grade_S = 0,
          Stat_Grade_SS = 0;
    // Lowest and highest value.
    std::vector<float> Stat_Grade_D_Stat_Min_Max_Value, Stat_Grade_C_Stat_Min_Max_Value,
        Stat_Grade_B_Stat_Min_Max_Value, Stat_Grade_A_Stat_Min_Max_Value, Stat_Grade_S_Stat_Min_Max_Value,
        Stat_Grade_SS_Stat_Min_Max_Value;

    static void Describe(ColumnsOf<CSuperAwakenStatData> columns);
};
inline constexpr ListOf<CSuperAwakenStatData> SuperAwakenStatDataList;

struct CPowerAwakeningData : CChartDataBase {
    int PowerAwakening_Id = 0, PowerAwakening_Type = 0;
    int Slot_Id = 0;
    int Stat_Id = 0;
    std::vector<float> Rates;    // of grade D to SS
    std::vector<double> Values;  // the same
    int Used_Item_Id = 0;
    double Used_Item_Value = 0;

    static void Describe(ColumnsOf<CPowerAwakeningData> columns);
};
inline constexpr ListOf<CPowerAwakeningData> PowerAwakeningDataList;

struct CBodyData : CChartDataBase {
    static constexpr int lastStep = 100;  // of each level

    int Body_Id = 0, Step = 0;
    float Rate = 0, Rate_Decrease = 0, Fail_Increase_Rate = 0;
    int Upgrade_Goods_Id = 0;
    double Upgrade_Goods_Value = 0;
    std::vector<int> Slot_Ids;  // the stat of each slot
    std::vector<double> Slot_Values;

    static void Describe(ColumnsOf<CBodyData> columns);
};
inline constexpr ListOf<CBodyData> BodyDataList;

struct CRuneData : CChartDataBase {
    int Color = 0, Slot = 0;
    std::vector<int> HaveStat_Ids;
    std::vector<double> HaveStat_Values;
    std::string Icon;

    static void Describe(ColumnsOf<CRuneData> columns);
};
inline constexpr ListOf<CRuneData> RuneDataList;

struct CRuneSummonData : CChartDataBase {
    int Level = 0;
    double Exp_Start = 0, Exp_End = 0;
    int Need_Goods_Id = 0;
    double Need_Goods_Value = 0;
    int Reward_Id = 0;
    double Reward_Value = 0;

    static void Describe(ColumnsOf<CRuneSummonData> columns);
};
inline constexpr ListOf<CRuneSummonData> RuneSummonDataList;

// A star of a constellation.
struct CStarData : CChartDataBase {
    int Star_Id = 0;
    SkillLabType Skill_Lab_Type{};
    StarType Star_Type{};
    StarSlotType Slot_Type{};
    int Stat_Id = 0;
    double Stat_Value = 0, Stat_Upgrade_Value = 0;
    int LevelUp_Item_Id = 0;
    double LevelUp_Item_Value = 0, LevelUp_Item_Increase_Value = 0;
    int Max_Level = 0;
    int Need_Star_Id = 0;  // the star to open first
    int SlotOpen_Item_Id = 0;
    double SlotOpen_Item_Value = 0;
    Vector2 Position;

    static void Describe(ColumnsOf<CStarData> columns);
};
inline constexpr GroupedOf<SkillLabType, CStarData> DicStarDataList;

struct CCollectionData : CChartDataBase {
    int Collection_Id = 0;
    CollectionType Collection_Type{};
    std::vector<int> Need_Item_Ids;
    int Reward_Id = 0;
    double Reward_Value = 0, Reward_Increase_Value = 0;
    int HaveStat_1_Id = 0;
    double HaveStat_1_Value = 0, HaveStat_1_Upgrade_Value = 0;
    // What the needed items must come to, in levels and in awakenings, for each level of the entry.
    float Total_Level_Cap = 0, Total_Awakening_Cap = 0;

    static void Describe(ColumnsOf<CCollectionData> columns);
};
inline constexpr ListOf<CCollectionData> CollectionDataList;

// A relic.
struct CComputerData : CChartDataBase {
    int Computer_Id = 0;
    int HaveStat_1_Id = 0;
    float HaveStat_1_Value = 0, HaveStat_1_Upgrade_Value = 0;
    int LevelUp_Item_Id = 0;
    float LevelUp_Item_Value = 0, LevelUp_Item_Increase_Value = 0;
    int Max_Level = 0;

    static void Describe(ColumnsOf<CComputerData> columns);
};
inline constexpr ListOf<CComputerData> ComputerDataList;

// A chance of a relic's upgrade; the relic screen makes these itself.
struct CComputerRateData : CChartDataBase {
    CComputerRateData(int computerRateId, float rate) : ComputerRate_Id(computerRateId), Rate(rate) {}

    int ComputerRate_Id;
    float Rate;

    static void Describe(ColumnsOf<CComputerRateData> columns);
};

struct CCharLevelData : CChartDataBase {
    int Level_Id = 0;
    double Exp = 0;
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;

    static void Describe(ColumnsOf<CCharLevelData> columns);
};
inline constexpr ListOf<CCharLevelData> CharLevelDataList;

// A grade of the hero has several rows, one a step.
struct CCharGradeData : CChartDataBase {
    int CharGrade_Id = 0, CharGrade_Type = 0;
    int NeedGrade_Id = 0, Level = 0;
    int Weapon_Id = 0, Weapon_Awakening_Level = 0;
    int Armor_Id = 0, Armor_Awakening_Level = 0;
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;
    std::vector<int> HaveStat_Ids;  // the second column comes first
    std::vector<double> HaveStat_Values;
    std::string AnimationName;
    GradeType Grade{};

    static void Describe(ColumnsOf<CCharGradeData> columns);
};
inline constexpr ListOf<CCharGradeData> CharGradeDataList;

}  // namespace lamp
