/*
 * Declares the rows of the contest charts and, beside each, the accessor that lists them. Except
 * for the personal damage row, they derive from StepIn, whose constructor stamps the content type,
 * so code holding a base pointer can ask for Ladder, Number, Foes and PrizesOf without knowing the
 * chart. Where a row does not override one of these, the answer of CDungeonDataBase holds. The
 * Describe functions fill the fields, and the overrides compute from them on each call.
 */
#pragma once
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/data/charts/DungeonRow.h"

namespace lamp {

// Rows of the charts in which players measure themselves: a row is one threshold of damage or score with its
// reward. The guild's raid is climbed as well.

struct CWorldBossData : StepIn<DungeonType::WorldBoss> {
    int WorldBoss_Id = 0;
    double WorldBoss_Damage = 0;
    int Reward_Id = 0;
    double Reward_Value = 0;

    // The single prize goes out as the chart has it: unlike the base version, this drops no amount
    // below 1, and an earlier clear makes no difference.
    Prizes PrizesOf(bool) const override { return {{Reward_Id, Reward_Value}}; }

    static void Describe(ColumnsOf<CWorldBossData> columns);
};
inline constexpr ListOf<CWorldBossData> WorldBossDataList;

struct CAtlasData : StepIn<DungeonType::Atlas> {
    int Atlas_Id = 0;
    double Atlas_Damage = 0;
    int Reward_Id = 0;
    double Reward_Value = 0;

    Prizes PrizesOf(bool) const override { return {{Reward_Id, Reward_Value}}; }

    static void Describe(ColumnsOf<CAtlasData> columns);
};
inline constexpr ListOf<CAtlasData> AtlasDataList;

// A tier of the arena.
struct CPvPGradeData : StepIn<DungeonType::PvP> {
    int PvP_Grade_Id = 0;
    std::string Icon;
    int Monster_Id = 0;
    std::string Tier_Name_String;
    int Tier_Score_Condition = 0;
    int Reward_Stat_Id = 0;
    double Reward_Stat_Value = 0;
    std::vector<int> Victory_Reward_Score, Lose_Reward_Score;

    // Replaces the base version, so stage rewards in the chart do not come out as prizes; the stat
    // and score rewards have to be read from their fields.
    Prizes PrizesOf(bool) const override { return {}; }

    static void Describe(ColumnsOf<CPvPGradeData> columns);
};
inline constexpr ListOf<CPvPGradeData> PvPGradeDataList;

struct CGuildRaidDataBase : StepIn<DungeonType::GuildRaid> {
    // The type is written with its namespace because the field has the same name and would hide it
    // within the struct.
    lamp::GuildRaidType GuildRaidType = lamp::GuildRaidType::Rabbit;
    int GuildRaid_Id = 0;
    std::vector<int> Monster_Ids;
    double Monster_Attack = 0, Monster_Hp = 0;

    // A step is told apart by Ladder and Number together, since the same GuildRaid_Id may occur
    // under several raid types.
    int Ladder() const override { return static_cast<int>(GuildRaidType); }
    int Number() const override { return GuildRaid_Id; }
    std::vector<int> Foes() const override {
        // Names just the first listed monster: {7, 8, 9} gives {7}. The test for empty is needed
        // because front() on an empty vector is undefined.
        return Monster_Ids.empty() ? std::vector<int>() : std::vector{Monster_Ids.front()};
    }

    static void Describe(ColumnsOf<CGuildRaidDataBase> columns);
};
inline constexpr ListOf<CGuildRaidDataBase> GuildRaidDataList;

struct CGuildDPSData : StepIn<DungeonType::GuildDPS> {
    int GuildDPS_Id = 0;
    int Monster_Id = 0;
    int Need_Score = 0;
    int Reward_Stat_Id = 0;
    double Reward_Stat_Value = 0;

    // The step number is GuildDPS_Id, while Data_Id still follows Stage_Id as the base sets it.
    int Number() const override { return GuildDPS_Id; }
    Prizes PrizesOf(bool) const override { return {}; }

    static void Describe(ColumnsOf<CGuildDPSData> columns);
};
inline constexpr ListOf<CGuildDPSData> GuildDPSDataList;

// What one player's damage in the guild contest is worth.
struct CPersonalDPSData : CChartDataBase {
    int PersonalDPS_Id = 0;
    double PersonalDPS_Damage = 0;
    int Score = 0;
    // Despite the plural names, this is one id with one amount.
    int Reward_Ids = 0;
    double Reward_Values = 0;

    static void Describe(ColumnsOf<CPersonalDPSData> columns);
};
inline constexpr ListOf<CPersonalDPSData> PersonalDPSDataList;

}  // namespace lamp
