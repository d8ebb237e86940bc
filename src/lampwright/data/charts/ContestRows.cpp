/*
 * Binds the columns of the contest charts to the fields of their rows. A Describe first hands the
 * columns to its base, which binds the shared ones, and then adds its own, so later steps can
 * replace what the base has set.
 */
#include "lampwright/data/charts/ContestRows.h"

namespace lamp {

void CWorldBossData::Describe(ColumnsOf<CWorldBossData> columns) {
    CDungeonDataBase::Describe(columns);
    // The base sets Data_Id from Stage_Id; the step added below comes after it and puts
    // WorldBoss_Id there instead.
    READ(WorldBoss_Id, WorldBoss_Damage, Reward_Id, Reward_Value)
    columns.Then([](CWorldBossData& row) { row.Data_Id = row.WorldBoss_Id; });
}

void CAtlasData::Describe(ColumnsOf<CAtlasData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Atlas_Id, Atlas_Damage, Reward_Id, Reward_Value)
    columns.Then([](CAtlasData& row) { row.Data_Id = row.Atlas_Id; });
}

void CPvPGradeData::Describe(ColumnsOf<CPvPGradeData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(PvP_Grade_Id, Icon, Monster_Id, Tier_Name_String, Tier_Score_Condition, Reward_Stat_Id,
         Reward_Stat_Value)
    READ(Victory_Reward_Score, Lose_Reward_Score)
}

void CGuildRaidDataBase::Describe(ColumnsOf<CGuildRaidDataBase> columns) {
    CDungeonDataBase::Describe(columns);
    // Monster_Ids may be absent from the chart; the list then stays empty and Foes names nobody.
    READ(GuildRaid_Id, Monster_Attack, Monster_Hp)
    READ_IF_PRESENT(Monster_Ids)
}

void CGuildDPSData::Describe(ColumnsOf<CGuildDPSData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(GuildDPS_Id, Monster_Id, Need_Score, Reward_Stat_Id, Reward_Stat_Value)
}

void CPersonalDPSData::Describe(ColumnsOf<CPersonalDPSData> columns) {
    // Starts from the plain chart row, so no world, stage or time columns are bound here.
    CChartDataBase::Describe(columns);
    READ(PersonalDPS_Id, PersonalDPS_Damage, Score, Reward_Ids, Reward_Values)
}

}  // namespace lamp
