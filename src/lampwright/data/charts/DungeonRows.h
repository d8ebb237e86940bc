/*
 * Declares one row type for each climbed chart, together with the accessor that lists its rows.
 * The types turn differently shaped columns into the common answers of CDungeonDataBase: which
 * ladder and step a row is, which foes it has, how many kills clear it and what it gives. Describe
 * fills the fields from the chart, and the overrides compute from them without storing anything. A
 * row without its own Kills answers 0, which stands for a duel with the last kind in Foes, so the
 * order of that list matters.
 */
#pragma once
#include <algorithm>
#include <limits>
#include "lampwright/data/charts/ChartTables.h"

#include "lampwright/data/charts/DungeonRow.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

// Rows of the charts of contents that are climbed: a row is one step. Some fields of one id or one amount are
// called as if they held several.

struct CTowerData : StepIn<DungeonType::Tower> {
    int Tower_Id = 0;
    int Monster_Id = 0;
    double Monster_Hp = 0, Monster_Attack = 0;
    std::vector<int> Reward_Critical;  // enhancements that open with this floor

    // Floors are counted by Tower_Id; Stage_Id is read as well but is not the step number here.
    int Number() const override { return Tower_Id; }
    std::vector<int> Foes() const override { return {Monster_Id}; }
    // Keeps amounts below 1, which the base version would drop.
    Prizes PrizesOf(bool) const override { return ListedWithFractions(); }

    static void Describe(ColumnsOf<CTowerData> columns);
};
inline constexpr KeyedOf<int, CTowerData> DicTowerData;
// The tower chart is keyed, so its values are drawn out into a list here, giving Contents.cpp an
// accessor of the same form as those of the other charts.
inline RowList<CTowerData> TowerDataList() {
    return ValuesOf(DicTowerData());
}

struct CDungeonWaveData : StepIn<DungeonType::Wave> {
    int Monster_Id = 0, Monster_Respawns = 0;
    double Monster_Hp = 0;

    // Stage rewards that the chart may list are not given out as prizes here. Foes and Kills are
    // not overridden either, so they answer with an empty list and 0.
    Prizes PrizesOf(bool) const override { return {}; }

    static void Describe(ColumnsOf<CDungeonWaveData> columns);
};
inline constexpr ListOf<CDungeonWaveData> DungeonWaveDataList;

struct CDungeonWeaponData : StepIn<DungeonType::Weapon> {
    int Monster_Id = 0;
    double Monster_Hp = 0, Monster_Attack = 0;
    int BossChallenge_KillCount = 0;
    int Boss_Id = 0;
    double Boss_Hp = 0, Boss_Attack = 0;

    // The boss has to come last, since the base expects the strongest kind there.
    std::vector<int> Foes() const override { return {Monster_Id, Boss_Id}; }
    int Kills() const override { return BossChallenge_KillCount; }

    static void Describe(ColumnsOf<CDungeonWeaponData> columns);
};
inline constexpr ListOf<CDungeonWeaponData> DungeonWeaponDataList;

struct CDungeonSuitData : StepIn<DungeonType::Suit> {
    int Wave1_Monster_Id = 0;
    double Wave1_Monster_Hp = 0, Wave1_Monster_Attack = 0;
    int Wave1_Monster_Respawn = 0;
    // A list, unlike the first wave's single id; its length enters into Kills.
    std::vector<int> Wave2_Monster_Id;
    double Wave2_Monster_Hp = 0, Wave2_Monster_Attack = 0;

    // Names the first wave's kind alone; the ids of the second wave have to be read from
    // Wave2_Monster_Id.
    std::vector<int> Foes() const override { return {Wave1_Monster_Id}; }
    int Kills() const override {
        // Every monster of the first wave counts once for itself and once for each id of the
        // second wave: 10 respawns and 2 ids make 10 * (1 + 2) = 30 kills.
        return Wave1_Monster_Respawn * (1 + static_cast<int>(Wave2_Monster_Id.size()));
    }
    // Gives at most one prize, the first listed, with its amount unfiltered.
    Prizes PrizesOf(bool) const override { return FirstListed(); }

    static void Describe(ColumnsOf<CDungeonSuitData> columns);
};
inline constexpr ListOf<CDungeonSuitData> DungeonSuitDataList;

struct CDungeonWingData : StepIn<DungeonType::Wing> {
    // Parallel lists: the same index in each belongs to the same generation of monsters.
    std::vector<int> Monster_Ids, Monster_Respawns;
    std::vector<double> Monster_Hps;

    std::vector<int> Foes() const override { return Monster_Ids; }
    // A generation counts only when both lists reach it. With Monster_Ids {5} and Monster_Respawns
    // {4, 3}, generation 0 has 4 and generation 1 has 0, as no kind is given for it. An index past
    // the end is therefore allowed and gives 0.
    int FlockSize(size_t generation) const {
        return generation < std::min(Monster_Respawns.size(), Monster_Ids.size())
                   ? Monster_Respawns[generation]
                   : 0;
    }
    // Each monster of the first generation counts itself and a whole flock of the second: sizes 4
    // and 3 make 4 * (1 + 3) = 16. Without a second generation it is 4 * (1 + 0) = 4. Generations
    // after the second are not counted.
    int Kills() const override { return FlockSize(0) * (1 + FlockSize(1)); }
    Prizes PrizesOf(bool) const override { return FirstListed(); }

    static void Describe(ColumnsOf<CDungeonWingData> columns);
};
inline constexpr ListOf<CDungeonWingData> DungeonWingDataList;

struct CDungeonBodyData : StepIn<DungeonType::Body> {
    std::vector<int> Monster_Ids, Monster_Respawns;
    std::vector<double> Monster_Hps, Monster_Attacks;

    // Kills is not overridden and stays 0, so by the base's rule the last id in this list is the
    // one to duel with.
    std::vector<int> Foes() const override { return Monster_Ids; }
    Prizes PrizesOf(bool) const override { return FirstListed(); }

    static void Describe(ColumnsOf<CDungeonBodyData> columns);
};
inline constexpr ListOf<CDungeonBodyData> DungeonBodyDataList;

struct CDungeonRuneData : StepIn<DungeonType::Rune> {
    std::vector<int> Monster_Ids, Monster_Respawns;
    std::vector<double> Monster_Hps, Monster_Attacks;

    // As with the body rows, the order is that of the chart and its last id matters, because Kills
    // stays 0.
    std::vector<int> Foes() const override { return Monster_Ids; }
    Prizes PrizesOf(bool) const override { return FirstListed(); }

    static void Describe(ColumnsOf<CDungeonRuneData> columns);
};
inline constexpr ListOf<CDungeonRuneData> DungeonRuneDataList;

struct CDungeonSkillData : StepIn<DungeonType::Skill> {
    int Stage_Level = 0;
    SkillDungeonStageType Stage_Type{};
    int Monster_Id = 0;
    double Monster_Attack = 0, Monster_Hp = 0;

    // Each stage type is a ladder of its own, so Stage_Level alone does not identify a step;
    // compare Ladder and Number together.
    int Ladder() const override { return static_cast<int>(Stage_Type); }
    int Number() const override { return Stage_Level; }
    std::vector<int> Foes() const override { return {Monster_Id}; }
    Prizes PrizesOf(bool) const override { return ListedWithFractions(); }

    static void Describe(ColumnsOf<CDungeonSkillData> columns);
};
inline constexpr ListOf<CDungeonSkillData> DungeonSkillDataList;

struct CUnderWorldData : StepIn<DungeonType::UnderWorld> {
    int Stage_Level = 0;  // also its Stage_Id
    int Monster_Id = 0;
    double Monster_Hp = 0, Monster_Attack = 0;
    int Monster_Spawn_Counts = 0;
    std::string Icon;

    // Equal to Stage_Id once the row is read, because Describe copies the level there.
    int Number() const override { return Stage_Level; }
    std::vector<int> Foes() const override { return {Monster_Id}; }
    int Kills() const override { return Monster_Spawn_Counts; }

    static void Describe(ColumnsOf<CUnderWorldData> columns);
};
inline constexpr ListOf<CUnderWorldData> UnderWorldDataList;

struct CDungeonPartnerData : StepIn<DungeonType::Partner> {
    // May be missing from the chart; Foes is then empty, so callers must not take its last element
    // unasked.
    std::vector<int> Monster_Ids;
    int Monster_Respawns = 0;
    std::vector<float> Monster_Respawn_Rates;
    double Monster_Hps = 0, Monster_Attacks = 0;
    int Wave_Killcount = 0;
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;
    std::string Icon;

    std::vector<int> Foes() const override { return Monster_Ids; }
    int Kills() const override { return Wave_Killcount; }
    Prizes PrizesOf(bool) const override {
        // For double, min() is the smallest positive normal number, so 0.25 passes while 0 and
        // negative amounts are dropped. The prizes come from Reward_Ids and Reward_Values, not
        // from the stage reward lists of the base.
        return Listed(Reward_Ids, Reward_Values, std::numeric_limits<double>::min());
    }

    static void Describe(ColumnsOf<CDungeonPartnerData> columns);
};
inline constexpr ListOf<CDungeonPartnerData> DungeonPartnerDataList;

struct CDungeonAccData : StepIn<DungeonType::Acc> {
    double Monster_Hp = 0, Boss_Monster_Hp = 0;
    double Monster_Attack = 0, Boss_Monster_Attack = 0;
    std::vector<int> Normal_Monster_Ids, Boss_Monster_Ids;
    std::vector<float> Grade_Percents;  // chance of an accessory of grade D to SS
    GradeType Default_Ring_Grade{};     // given otherwise

    // No fixed prizes: what this content gives is described by Grade_Percents and
    // Default_Ring_Grade, which callers have to read themselves.
    Prizes PrizesOf(bool) const override { return {}; }

    static void Describe(ColumnsOf<CDungeonAccData> columns);
};
inline constexpr ListOf<CDungeonAccData> DungeonAccDataList;

struct CDungeonUniverseData : StepIn<DungeonType::Universe> {
    UniverseType Universe_Type{};
    int Stage_Level = 0;
    int Monster_Id = 0;
    double Monster_Hp = 0, Monster_Attack = 0;
    int Reward_Slot = 0, Reward_Stat_Id = 0;  // a slot of power awakening
    double Reward_Stat_Value = 0;
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;

    // Universe types are separate ladders, and Stage_Level counts within one of them.
    int Ladder() const override { return static_cast<int>(Universe_Type); }
    int Number() const override { return Stage_Level; }
    std::vector<int> Foes() const override { return {Monster_Id}; }
    // Takes this row's own lists with the base's least amount of 1. The slot and stat reward is
    // not among these prizes.
    Prizes PrizesOf(bool) const override { return Listed(Reward_Ids, Reward_Values); }

    static void Describe(ColumnsOf<CDungeonUniverseData> columns);
};
inline constexpr ListOf<CDungeonUniverseData> DungeonUniverseDataList;

struct CDungeonOrcData : StepIn<DungeonType::Orc> {
    int Monster_Id = 0;
    double Monster_Hp = 0, Monster_Attack = 0;
    int Clear_Reward_Ids = 0;
    double Clear_Reward_Values = 0;
    int Repeat_Clear_Reward_Ids = 0;
    double Repeat_Clear_Reward_Values = 0;

    std::vector<int> Foes() const override { return {Monster_Id}; }
    // Always one prize, chosen by whether the step was cleared before; the amount is not filtered,
    // so a zero in the chart comes out as a prize of zero.
    Prizes PrizesOf(bool wasClearedBefore) const override {
        if (wasClearedBefore) return {{Repeat_Clear_Reward_Ids, Repeat_Clear_Reward_Values}};
        return {{Clear_Reward_Ids, Clear_Reward_Values}};
    }

    static void Describe(ColumnsOf<CDungeonOrcData> columns);
};
inline constexpr ListOf<CDungeonOrcData> DungeonOrcDataList;

struct CDungeonPenetData : StepIn<DungeonType::Penet> {
    // The row has no monster id, so Foes stays empty as in the base.
    double Monster_Hp = 0, Monster_Attack = 0;
    int Clear_Reward_Goods_Ids = 0;
    double Clear_Reward_Goods_Values = 0;
    int Clear_Reward_Stat_Ids = 0;
    double Clear_Reward_Stat_Values = 0;

    Prizes PrizesOf(bool wasClearedBefore) const override {  // the first time gives a stat instead
        // The empty list does not mean that a first clear is worth nothing: the stat is in the
        // Clear_Reward_Stat fields and does not pass through here.
        if (!wasClearedBefore) return {};
        return {{Clear_Reward_Goods_Ids, Clear_Reward_Goods_Values}};
    }

    static void Describe(ColumnsOf<CDungeonPenetData> columns);
};
inline constexpr ListOf<CDungeonPenetData> DungeonPenetDataList;

}  // namespace lamp
