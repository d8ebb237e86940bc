/*
 * Binds the charts of purchasable enhancements and stats to their rows. The stat point charts
 * share one chain: the base columns, then StatPoint_Id as Data_Id, then the EnhanceType, which is
 * set in code by SetKind. Charts whose gain stands in Upgrade_Value go through SetKindAndGain on
 * top of that. The order of calls matters, because a later read or step replaces what an earlier
 * one put in the same field.
 */
#include "lampwright/data/charts/EnhanceRows.h"

namespace lamp {

void CCharacterEnhanceDataBase::Describe(ColumnsOf<CCharacterEnhanceDataBase> columns) {
    CChartDataBase::Describe(columns);
    READ(Stat_Type, Default_Value, Enhance_Value, Upgrade_Goods_Id, Upgrade_Value, Upgrade_Increase_Value)
    READ(Default_Level, Max_Level, Icon, Open, Open_Floor)
}

void CStatPointDataBase::Describe(ColumnsOf<CStatPointDataBase> columns) {
    CCharacterEnhanceDataBase::Describe(columns);
    READ(StatPoint_Id)
    columns.Then([](CStatPointDataBase& row) { row.Data_Id = row.StatPoint_Id; });
}

// Describes the shared stat point columns itself, so a caller must not describe the base as well.
template <class Row>
static void SetKind(ColumnsOf<Row> columns, EnhanceType kind) {
    CStatPointDataBase::Describe(columns);
    // The kind is captured by copy because the step runs on rows, possibly after this function has
    // returned.
    columns.Then([=](Row& row) { row.EnhanceType = kind; });
}

template <class Row>
static void SetKindAndGain(ColumnsOf<Row> columns, EnhanceType kind) {
    SetKind(columns, kind);
    // The Upgrade_Value column now fills two fields, Upgrade_Value through the base and
    // Enhance_Value here. This has to follow SetKind, whose base also reads Enhance_Value and
    // would otherwise overwrite the gain.
    columns.Read("Upgrade_Value", &Row::Enhance_Value);
}

void CStatPointData::Describe(ColumnsOf<CStatPointData> columns) {
    SetKind(columns, lamp::EnhanceType::StatPoint);
}

void CStatPoint2Data::Describe(ColumnsOf<CStatPoint2Data> columns) {
    SetKind(columns, lamp::EnhanceType::StatPoint2);
    READ(Stat_Upgrade_Value, Stat_Upgrade_Goods_Id, Stat_Upgrade_Increase_Goods_Level)
    columns.Then([](CStatPoint2Data& row) {
        // This chart has its gain and its price goods in columns of its own. They are copied to
        // the common fields, so that code working on the base row finds them there.
        row.Enhance_Value = row.Stat_Upgrade_Value;
        row.Upgrade_Goods_Id = row.Stat_Upgrade_Goods_Id;
    });
}

void CJewelStatData::Describe(ColumnsOf<CJewelStatData> columns) {
    SetKindAndGain(columns, lamp::EnhanceType::JewelStat);
}

void COrcStatData::Describe(ColumnsOf<COrcStatData> columns) {
    SetKindAndGain(columns, lamp::EnhanceType::OrcStat);
}

void CPenetStatData::Describe(ColumnsOf<CPenetStatData> columns) {
    SetKindAndGain(columns, lamp::EnhanceType::PenetStat);
    READ(Upgrade_Type)
}

void CPvPStatData::Describe(ColumnsOf<CPvPStatData> columns) {
    SetKindAndGain(columns, lamp::EnhanceType::PvPStat);
}

// These two come from tables that ship with the game, in which every number has to be one.
template <class Row>
static void CheckNumbers(ColumnsOf<Row> columns) {
    // These columns are bound again, less strictly, when SetKindAndGain describes the base.
    READ_STRICTLY(StatPoint_Id, Stat_Type, Upgrade_Value, Upgrade_Goods_Id, Upgrade_Increase_Value)
    READ_STRICTLY(Default_Level, Max_Level)
}

void CEssenceStatData::Describe(ColumnsOf<CEssenceStatData> columns) {
    // Goes before the ordinary description, so that the strict reading meets the columns first.
    CheckNumbers(columns);
    SetKindAndGain(columns, lamp::EnhanceType::EssenceStat);
}

void CCloverStatData::Describe(ColumnsOf<CCloverStatData> columns) {
    CheckNumbers(columns);
    SetKindAndGain(columns, lamp::EnhanceType::CloverStat);
}

void CStatPoint2LevelCapData::Describe(ColumnsOf<CStatPoint2LevelCapData> columns) {
    READ(Level_Cap, Useage)
}

void CStatPoint2LevelData::Describe(ColumnsOf<CStatPoint2LevelData> columns) {
    CChartDataBase::Describe(columns);
    READ(StatPoint2_Awakening_Level, Grade, Acquire_Points, Awakening_Slot)
}

void CStatData::Describe(ColumnsOf<CStatData> columns) {
    CChartDataBase::Describe(columns);
    // The row's id is itself the status type. The cast checks nothing, so ids in the chart have to
    // match the values of StatusType.
    columns.Then([](CStatData& row) { row.Status_Type = static_cast<StatusType>(row.Data_Id); });
    READ(Stat_Name, Stat_Default_Value)
    columns.Cell("Value_Type", [](CStatData& row, CellView cell) -> CellFault {
        // The returned text is the fault reported for the cell; the empty return at the end means
        // that there is none.
        if (!cell) return "is missing";
        // Only the exact text "Value" gives Value. Anything else, even "value" in small letters or
        // an empty text, counts as Percent.
        row.Value_Type = *cell == "Value" ? StatusValueType::Value : StatusValueType::Percent;
        return {};
    });
    READ(Sort, Icon, Key)
}

}  // namespace lamp
