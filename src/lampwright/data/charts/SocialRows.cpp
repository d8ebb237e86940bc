/*
 * Lists the chart columns that fill the rows of guild buffs and grades, ranking rewards, crafting
 * and walks. Most cells go straight to a member; numbered columns are gathered into lists, and one
 * amount has a reader of its own.
 */
#include "lampwright/data/charts/SocialRows.h"

namespace lamp {

void CGuildBuffData::Describe(ColumnsOf<CGuildBuffData> columns) {
    CChartDataBase::Describe(columns);
    READ(Guild_Grade_Id)
    columns.ReadElements(Numbered("HaveStat_{}_Id", 4), &CGuildBuffData::HaveStat_Ids);
    // The same count as for the ids above, so that a value stands at the position of its stat.
    columns.ReadElements(Numbered("HaveStat_{}_Value", 4), &CGuildBuffData::HaveStat_Values);
}

void CGuildGradeData::Describe(ColumnsOf<CGuildGradeData> columns) {
    CChartDataBase::Describe(columns);
    READ(Guild_Grade_Id, Guild_Grade, Default_Gxp, Grade_Up_Gxp, Grade_Up_To, Icon)
}

void CRankingRewardData::Describe(ColumnsOf<CRankingRewardData> columns) {
    CChartDataBase::Describe(columns);
    READ(Rank_Id, Rank, Rank_Type, Rank_Sub)
    READ_IF_PRESENT(Reward_Ids, Reward_Values)
}

// Result_Value is a double but its cell is parsed as an int. A missing cell is parsed as empty
// text, and this reader never reports a fault.
void CCraftData::Describe(ColumnsOf<CCraftData> columns) {
    CChartDataBase::Describe(columns);
    READ(Craft_Id, Craft_Type, Material_Ids, Material_Value, Result_Id)
    columns.Cell("Result_Value", [](CCraftData& row, CellView cell) -> CellFault {
        row.Result_Value = TryParse<int>(cell.value_or(""));
        return {};
    });
}

void CTakeWalkData::Describe(ColumnsOf<CTakeWalkData> columns) {
    CChartDataBase::Describe(columns);
    READ(TakeWalk_Id, Stat_Id, Min_Stat_Value, Max_Stat_Value, Duration_Time)
}

}  // namespace lamp
