/*
 * Declares what one row holds for guild buffs and grades, ranking rewards, crafting and walks.
 * Each struct extends CChartDataBase and has a static Describe that ties its members to columns.
 * The constant after a struct is only a handle to the list of its rows, which are read while the
 * game runs.
 */
#pragma once
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/types/GuildTypes.h"
#include "lampwright/types/ItemTypes.h"
#include "lampwright/types/RankTypes.h"

namespace lamp {

// Rows of the charts of guilds and leaderboards, and of crafting and walks.

struct CGuildBuffData : CChartDataBase {
    // CGuildGradeData has the same id, which ties a buff to its grade.
    int Guild_Grade_Id = 0;
    // The chart spreads these over numbered columns. An id and the value at the same position in
    // HaveStat_Values belong together.
    std::vector<int> HaveStat_Ids;  // four
    std::vector<double> HaveStat_Values;

    static void Describe(ColumnsOf<CGuildBuffData> columns);
};
inline constexpr ListOf<CGuildBuffData> GuildBuffDataList;

struct CGuildGradeData : CChartDataBase {
    int Guild_Grade_Id = 0;
    GuildGradeType Guild_Grade{};
    int Default_Gxp = 0, Grade_Up_Gxp = 0;  // experience at its beginning, and for the next grade
    int Grade_Up_To = 0;
    std::string Icon;

    static void Describe(ColumnsOf<CGuildGradeData> columns);
};
inline constexpr ListOf<CGuildGradeData> GuildGradeDataList;

struct CRankingRewardData : CChartDataBase {
    int Rank_Id = 0, Rank = 0;
    RankType Rank_Type{};
    int Rank_Sub = 0;  // band of levels, 0 to 10
    // The columns of both lists may be absent from the chart, so code that pairs them has to allow
    // for empty lists.
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;

    static void Describe(ColumnsOf<CRankingRewardData> columns);
};
inline constexpr ListOf<CRankingRewardData> RankingRewardDataList;

struct CCraftData : CChartDataBase {
    int Craft_Id = 0;
    CraftType Craft_Type{};
    int Material_Ids = 0;  // one
    double Material_Value = 0;
    int Result_Id = 0;
    // Kept as a double like Material_Value, though Describe parses it as an int.
    double Result_Value = 0;  // a whole number

    static void Describe(ColumnsOf<CCraftData> columns);
};
inline constexpr ListOf<CCraftData> CraftDataList;

struct CTakeWalkData : CChartDataBase {
    int TakeWalk_Id = 0;
    int Stat_Id = 0;
    double Min_Stat_Value = 0, Max_Stat_Value = 0;
    float Duration_Time = 0;

    static void Describe(ColumnsOf<CTakeWalkData> columns);
};
inline constexpr ListOf<CTakeWalkData> TakeWalkDataList;

}  // namespace lamp
