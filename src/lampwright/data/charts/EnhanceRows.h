#pragma once
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/types/ItemTypes.h"
#include "lampwright/types/StatTypes.h"

namespace lamp {

// Rows of the charts that price what the hero's own stats are raised by, and of the chart of stats.

// A band of levels of one enhancement: at a level the stat is worth
// Default_Value + Enhance_Value * (level - Default_Level). Which enhancement it is, the row class says.
struct CCharacterEnhanceDataBase : CChartDataBase {
    lamp::EnhanceType EnhanceType = lamp::EnhanceType::None;
    StatusType Stat_Type{};
    OpenType Open{};
    int Open_Floor = 0;  // shown by the lock of one that is closed
    float Default_Value = 0, Enhance_Value = 0;
    int Upgrade_Goods_Id = 0;
    double Upgrade_Value = 0, Upgrade_Increase_Value = 0;  // price of the band's first level, and its rise
    int Default_Level = 0;
    float Max_Level = 0;
    std::string Icon;

    static void Describe(ColumnsOf<CCharacterEnhanceDataBase> columns);
};

template <EnhanceType kind>
struct CEnhanceDataOf : CCharacterEnhanceDataBase {
    static void Describe(ColumnsOf<CEnhanceDataOf> columns) {
        CCharacterEnhanceDataBase::Describe(columns);
        columns.Then([](CEnhanceDataOf& row) { row.EnhanceType = kind; });
    }
};
struct CAttackData : CEnhanceDataOf<EnhanceType::Attack> {};
inline constexpr ListOf<CAttackData> AttackDataList;
struct CCriticalData : CEnhanceDataOf<EnhanceType::Critical> {};
inline constexpr ListOf<CCriticalData> CriticalDataList;
struct CCriticalDamageData : CEnhanceDataOf<EnhanceType::CriticalDamage> {};
inline constexpr ListOf<CCriticalDamageData> CriticalDamageDataList;
struct CVorqriticalData : CEnhanceDataOf<EnhanceType::Vorqritical> {};
inline constexpr ListOf<CVorqriticalData> VorqriticalDataList;
struct CVorqriticalDamageData : CEnhanceDataOf<EnhanceType::VorqriticalDamage> {};
inline constexpr ListOf<CVorqriticalDamageData> VorqriticalDamageDataList;

struct CStatPointDataBase : CCharacterEnhanceDataBase {
    int StatPoint_Id = 0;

    static void Describe(ColumnsOf<CStatPointDataBase> columns);
};

struct CStatPointData : CStatPointDataBase {
    static void Describe(ColumnsOf<CStatPointData> columns);
};
inline constexpr ListOf<CStatPointData> StatPointDataList;

struct CStatPoint2Data : CStatPointDataBase {
    float Stat_Upgrade_Value = 0;
    int Stat_Upgrade_Goods_Id = 0, Stat_Upgrade_Increase_Goods_Level = 0;

    static void Describe(ColumnsOf<CStatPoint2Data> columns);
};
inline constexpr ListOf<CStatPoint2Data> StatPoint2DataList;

// Here the one column "Upgrade_Value" is what a level adds to the stat; the price per level is
// Upgrade_Increase_Value.
struct CJewelStatData : CStatPointDataBase {
    static void Describe(ColumnsOf<CJewelStatData> columns);
};
inline constexpr ListOf<CJewelStatData> JewelStatDataList;

struct COrcStatData : CStatPointDataBase {
    static void Describe(ColumnsOf<COrcStatData> columns);
};
inline constexpr ListOf<COrcStatData> OrcStatDataList;

struct CPenetStatData : CStatPointDataBase {
    std::string Upgrade_Type;

    static void Describe(ColumnsOf<CPenetStatData> columns);
};
inline constexpr ListOf<CPenetStatData> PenetStatDataList;

struct CPvPStatData : CStatPointDataBase {
    static void Describe(ColumnsOf<CPvPStatData> columns);
};
inline constexpr ListOf<CPvPStatData> PvPStatDataList;

struct CEssenceStatData : CStatPointDataBase {
    static void Describe(ColumnsOf<CEssenceStatData> columns);
};
inline constexpr ListOf<CEssenceStatData> EssenceStatDataList;

struct CCloverStatData : CStatPointDataBase {
    static void Describe(ColumnsOf<CCloverStatData> columns);
};
inline constexpr ListOf<CCloverStatData> CloverStatDataList;

// What the second stat-point track has used up in all when it reaches a level.
struct CStatPoint2LevelCapData : ChartRow {
    int Level_Cap = 0, Useage = 0;

    static void Describe(ColumnsOf<CStatPoint2LevelCapData> columns);
};
inline constexpr KeyedOf<int, CStatPoint2LevelCapData> DicStatPoint2LevelCapData;
inline RowList<CStatPoint2LevelCapData> StatPoint2LevelCapDataList() {
    return ValuesOf(DicStatPoint2LevelCapData());
}

struct CStatPoint2LevelData : CChartDataBase {
    int StatPoint2_Awakening_Level = 0;
    GradeType Grade{};
    int Acquire_Points = 0;
    int Awakening_Slot = 0;

    static void Describe(ColumnsOf<CStatPoint2LevelData> columns);
};
inline constexpr ListOf<CStatPoint2LevelData> StatPoint2LevelDataList;

struct CStatData : CChartDataBase {
    StatusType Status_Type{};  // its Data_Id
    std::string Stat_Name;
    float Stat_Default_Value = 0;  // what every fighter starts from
    StatusValueType Value_Type{};
    int Sort = 0;
    std::string Icon, Key;

    static void Describe(ColumnsOf<CStatData> columns);
};
inline constexpr KeyedOf<int, CStatData> DicStatData;

}  // namespace lamp
