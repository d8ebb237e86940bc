/*
 * Binds the columns of the climbed charts to their rows and works out the prizes that the row
 * types share. Every Describe of a derived row starts with CDungeonDataBase::Describe, which binds
 * the common columns and sets Data_Id from Stage_Id; steps added afterwards can change that. The
 * prize helpers all end in Listed and differ in the least amount they let through and in how many
 * prizes they keep.
 */
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

void CDungeonDataBase::Describe(ColumnsOf<CDungeonDataBase> columns) {
    CChartDataBase::Describe(columns);
    // World, stage and time are read with READ, whereas the two reward lists may be absent and
    // then stay empty, which makes the base PrizesOf give nothing.
    READ(World_Id, Stage_Id, Limit_Time)
    READ_IF_PRESENT(Stage_Reward_Ids, Stage_Reward_Values)
    columns.Then([](CDungeonDataBase& row) { row.Data_Id = row.Stage_Id; });
}

// Pairs ids with amounts by position and keeps the pairs whose amount reaches least. With ids {1,
// 2, 3}, values {5, 0.5} and least 1 the result is {(1, 5)}: 0.5 is too little, and the third id
// has no amount.
CDungeonDataBase::Prizes CDungeonDataBase::Listed(const std::vector<int>& ids,
                                                  const std::vector<double>& values, double least) {
    Prizes prizes;
    // Stopping at the shorter list keeps both indices in range when a chart row lists more ids
    // than amounts, or the reverse.
    for (size_t i = 0; i < std::min(ids.size(), values.size()); ++i)
        if (values[i] >= least) prizes.emplace_back(ids[i], values[i]);
    return prizes;
}

CDungeonDataBase::Prizes CDungeonDataBase::ListedWithFractions() const {
    // Negative infinity as the least amount lets fractions, zero and negative amounts through;
    // numeric_limits::min() would not do, as for double it is a small positive number.
    return Listed(Stage_Reward_Ids, Stage_Reward_Values, -std::numeric_limits<double>::infinity());
}

CDungeonDataBase::Prizes CDungeonDataBase::FirstListed() const {
    Prizes prizes = ListedWithFractions();
    // The minimum keeps an empty list empty. A bare resize(1) would add a prize of id 0 with
    // amount 0 to a row that lists none.
    prizes.resize(std::min<size_t>(prizes.size(), 1));
    return prizes;
}

CDungeonDataBase::Prizes CDungeonDataBase::PrizesOf(bool) const {
    // Uses the default least of 1, so 0.99 is dropped while 1.5 stays 1.5: amounts are filtered,
    // not rounded.
    return Listed(Stage_Reward_Ids, Stage_Reward_Values);
}

void CTowerData::Describe(ColumnsOf<CTowerData> columns) {
    CDungeonDataBase::Describe(columns);
    // The step below replaces the Data_Id that the base took from Stage_Id with Tower_Id, the same
    // value that Number gives.
    READ(Tower_Id, Monster_Id, Monster_Hp, Monster_Attack)
    READ_IF_PRESENT(Reward_Critical)
    columns.Then([](CTowerData& row) { row.Data_Id = row.Tower_Id; });
}

void CDungeonWaveData::Describe(ColumnsOf<CDungeonWaveData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Monster_Id, Monster_Respawns, Monster_Hp)
}

void CDungeonWeaponData::Describe(ColumnsOf<CDungeonWeaponData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Monster_Id, Monster_Hp, Monster_Attack, BossChallenge_KillCount, Boss_Id, Boss_Hp, Boss_Attack)
}

void CDungeonSuitData::Describe(ColumnsOf<CDungeonSuitData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Wave1_Monster_Id, Wave1_Monster_Hp, Wave1_Monster_Attack, Wave1_Monster_Respawn)
    READ(Wave2_Monster_Id, Wave2_Monster_Hp, Wave2_Monster_Attack)
}

void CDungeonWingData::Describe(ColumnsOf<CDungeonWingData> columns) {
    CDungeonDataBase::Describe(columns);
    // Wings have no column for attacks, unlike the body and rune charts, which otherwise read the
    // same monster lists.
    READ(Monster_Ids, Monster_Respawns, Monster_Hps)
}

void CDungeonBodyData::Describe(ColumnsOf<CDungeonBodyData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Monster_Ids, Monster_Respawns, Monster_Hps, Monster_Attacks)
}

void CDungeonRuneData::Describe(ColumnsOf<CDungeonRuneData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Monster_Ids, Monster_Respawns, Monster_Hps, Monster_Attacks)
}

void CDungeonSkillData::Describe(ColumnsOf<CDungeonSkillData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Stage_Level, Stage_Type, Monster_Id, Monster_Attack, Monster_Hp)
}

void CUnderWorldData::Describe(ColumnsOf<CUnderWorldData> columns) {
    CDungeonDataBase::Describe(columns);
    // The step below sets Stage_Id from Stage_Level. It is added after the base's step, which has
    // by then copied the Stage_Id of the chart into Data_Id.
    READ(Stage_Level, Monster_Id, Monster_Hp, Monster_Attack, Monster_Spawn_Counts, Icon)
    columns.Then([](CUnderWorldData& row) { row.Stage_Id = row.Stage_Level; });
}

void CDungeonPartnerData::Describe(ColumnsOf<CDungeonPartnerData> columns) {
    CDungeonDataBase::Describe(columns);
    // Here Monster_Hps and Monster_Attacks are single numbers for the whole row, while Monster_Ids
    // is a list and may be absent.
    READ(Monster_Respawns, Monster_Hps, Monster_Attacks, Wave_Killcount, Icon)
    READ_IF_PRESENT(Monster_Ids, Monster_Respawn_Rates, Reward_Ids, Reward_Values)
}

// The six numbered percent columns are gathered into the one vector Grade_Percents rather than
// into six fields.
void CDungeonAccData::Describe(ColumnsOf<CDungeonAccData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Monster_Hp, Boss_Monster_Hp, Monster_Attack, Boss_Monster_Attack, Normal_Monster_Ids,
         Boss_Monster_Ids)
    columns.ReadElements(Numbered("Grade_{}_Percent", 6), &CDungeonAccData::Grade_Percents);
    READ(Default_Ring_Grade)
}

void CDungeonUniverseData::Describe(ColumnsOf<CDungeonUniverseData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Universe_Type, Stage_Level, Monster_Id, Monster_Hp, Monster_Attack)
    READ(Reward_Slot, Reward_Stat_Id, Reward_Stat_Value)
    READ_IF_PRESENT(Reward_Ids, Reward_Values)
}

void CDungeonOrcData::Describe(ColumnsOf<CDungeonOrcData> columns) {
    CDungeonDataBase::Describe(columns);
    // The first clear and later ones have columns of their own; PrizesOf chooses between the two
    // pairs.
    READ(Monster_Id, Monster_Attack, Monster_Hp, Clear_Reward_Ids, Clear_Reward_Values)
    READ(Repeat_Clear_Reward_Ids, Repeat_Clear_Reward_Values)
}

void CDungeonPenetData::Describe(ColumnsOf<CDungeonPenetData> columns) {
    CDungeonDataBase::Describe(columns);
    READ(Monster_Attack, Monster_Hp, Clear_Reward_Goods_Ids, Clear_Reward_Goods_Values)
    READ(Clear_Reward_Stat_Ids, Clear_Reward_Stat_Values)
}

}  // namespace lamp
