/*
 * Turns what the hero has raised into stat bonuses, by joining the player's records with the
 * charts and tunables. A bonus is a stat, a key and a value, and goes into the group of the stat
 * data that belongs to its source. Keys are built from the slot, row or type, so that a later call
 * for the same place names the same bonus, and a release builds the key again instead of
 * remembering it. The calls for a whole record go through its slots and use the calls for single
 * ones; bonuses that depend on several slots are worked out from the whole record.
 */
#include "lampwright/stats/GrownStats.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"

namespace lamp {

// The first row in the order of the list that fits, or null. The list must hold pointers to rows,
// as the pointer itself is returned.
template <class Rows, class Fits>
static auto FirstRow(const Rows& rows, Fits fits) -> typename Rows::value_type {
    const auto found = std::ranges::find_if(rows, [&](const auto* row) { return fits(*row); });
    return found == rows.end() ? nullptr : *found;
}

// Enhancements

// A row's stat, so many steps above the level at which the row begins. Rows count in single precision.
using EnhanceValue = double (*)(const CCharacterEnhanceDataBase& row, float steps);

// With Default_Value 10 and Enhance_Value 2, three steps give 16.
static double Steady(const CCharacterEnhanceDataBase& row, float steps) {
    return row.Default_Value + row.Enhance_Value * steps;
}
// Takes its step from Upgrade_Value, where the other two formulas use Enhance_Value.
static double Exact(const CCharacterEnhanceDataBase& row, float steps) {
    return row.Upgrade_Value * steps + row.Default_Value;
}
// Every five steps are worth ten.
static double DoubledByFives(const CCharacterEnhanceDataBase& row, float steps) {
    // Only full fives earn the extra part. With Enhance_Value 2 and Default_Value 0, seven steps
    // give 10 for the one full five and 14 for the steps, 24 in all; five steps give 20.
    return (row.Enhance_Value * 5) * std::trunc(steps / 5) + (row.Enhance_Value * steps + row.Default_Value);
}

using EnhanceKey = std::string (*)(const CCharacterEnhanceDataBase& row);

// Rows that follow each other share one bonus, that of the last one.
static std::string KeyOfStat(const CCharacterEnhanceDataBase& row) {
    return NameOf(row.Stat_Type);
}
// The row's id keeps bonuses apart when several rows raise the same stat.
static std::string KeyOfRow(const CCharacterEnhanceDataBase& row) {
    return NameOf(row.Stat_Type) + "_" + ToText(row.Data_Id);
}
static std::string KeyOfPoints(const CCharacterEnhanceDataBase& row) {
    return "SP_" + ToText(row.Data_Id);
}

// How one kind of enhancement becomes a bonus: the group that it goes to, its key and its formula.
// The group is a pointer to member, so that one constant table serves every object.
struct EnhanceSource {
    EnhanceType kind;
    CStatManagedData StatSources::*source;
    EnhanceKey key;
    EnhanceValue value;
};
// A kind that is not listed here has no effect, as SetCharacterEnhanceStatData passes over it. The
// five that share CharacterEnhanceData are told apart by their stat alone.
static constexpr EnhanceSource enhanceSources[]{
    {EnhanceType::Attack, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::Critical, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::CriticalDamage, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::Vorqritical, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::VorqriticalDamage, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::StatPoint, &StatSources::CharacterSPData, KeyOfPoints, Exact},
    {EnhanceType::StatPoint2, &StatSources::CharacterSP2Data, KeyOfRow, Steady},
    {EnhanceType::JewelStat, &StatSources::CharacterJewelStatData, KeyOfRow, Steady},
    {EnhanceType::CloverStat, &StatSources::CharacterCloverStatData, KeyOfRow, Steady},
    {EnhanceType::OrcStat, &StatSources::OrcStatData, KeyOfRow, Steady},
    {EnhanceType::PenetStat, &StatSources::PenetStatData, KeyOfRow, Steady},
    {EnhanceType::PvPStat, &StatSources::PvPStatData, KeyOfRow, DoubledByFives},
    {EnhanceType::EssenceStat, &StatSources::EssenceStatData, KeyOfRow, Steady},
};

void GrownStats::SetCharacterEnhanceStatData(const CCharacterEnhanceDataBase& row,
                                             const CUserStatEnhanceDetailDataBase& entry) {
    const auto* source = std::ranges::find(enhanceSources, row.EnhanceType, &EnhanceSource::kind);
    // Level 0 is let through: a row may be worth its Default_Value before it is raised.
    if (source == std::end(enhanceSources) || entry.Level < 0) return;
    // A row that begins at level 1 is ten steps up at level 11. At its first level there are no
    // steps, and each formula yields Default_Value.
    const float steps = entry.Level - static_cast<float>(row.Default_Level);
    Set(this->*source->source, {row.Stat_Type, source->key(row), source->value(row, steps)});
}

// `previous` is a stat apart from the one in the slot. At scene start, InGameBuffManager passes
// StatusType::None for it.
void GrownStats::SetCharacterStatPoint2AwakenStatData(StatusType previous, const Slot& slot) {
    Replace(CharacterStatPoint2AwakenData, previous, SlotBonus("SP2Awaken_", slot));
}
void GrownStats::SetCharacterSuperAwakenStatData(StatusType previous, const Slot& slot) {
    Replace(CharSuperAwakenStatData, previous, SlotBonus("SuperAwaken_", slot));
}

// Power awakening

static std::string PlaceOf(int type, int slot) {
    return ToText(type) + "_" + ToText(slot);
}

// For a group whose slots are all of the best grade.
static StatBonus BestGroupBonus(int type) {
    const auto& kinds = Tunables().PowerAwakening_SS_Stat_Ids;
    const auto& values = Tunables().PowerAwakening_SS_Stat_Values;
    // Types count from 1 and the lists from 0, so type 2 reads place 1. A type beyond the shorter
    // of the two lists gets an empty bonus.
    const int place = type - 1;
    if (place < 0 || place >= std::ssize(kinds) || place >= std::ssize(values)) return {};
    return {kinds[place], "CharPowerAwakenSS_" + ToText(type), values[place]};
}

// Measured against the rows of the chart, not against the slots in the record, so that a slot
// still missing there holds the group back: with four rows, three slots of grade SS are not
// enough.
static bool IsBestGroup(int type) {
    const auto slots = UserPowerAwakenData()->GetUserPowerAwakenDetailDatas(type);
    const auto rows =
        std::ranges::count(PowerAwakeningDataList(), type, &CPowerAwakeningData::PowerAwakening_Type);
    return std::ranges::count(slots, GradeType::Grade_SS, &CUserPowerAwakenDetailData::Grade) >= rows;
}

void GrownStats::SetAllCharPowerAwakenBuff() {
    for (const auto& slot : UserPowerAwakenData()->PowerAwakenDataList) SetCharPowerAwakenBuff(*slot);
}

void GrownStats::SetCharPowerAwakenBuff(const CUserPowerAwakenDetailData& slot) {
    // A slot without a stat gives nothing, not even the bonus for its grade.
    if (slot.StatId == 0) return;
    const int type = slot.PowerAwakenType;
    const std::string place = PlaceOf(type, slot.SlotId);
    Set(CharPowerAwakenStatData, {slot.StatId, "CharPowerAwaken_" + place, slot.StatValue});
    // Besides its own stat, a slot gives a second bonus, the same stat for all slots, with a value
    // that follows from type and grade.
    Set(CharPowerAwakenStatData,
        {Tunables().PowerAwakening_Step_Stat_Id, "CharPowerAwakenStep_" + place,
         Tunables().GetPowerAwakeningStepStatValue(static_cast<UniverseType>(type), slot.Grade)});
    // Any slot may be the one that completes the group, so each call looks again. The key holds
    // only the type, so all slots of a group name the same bonus.
    if (IsBestGroup(type)) Set(CharPowerAwakenStatData, BestGroupBonus(type));
}

void GrownStats::ReleaseCharPowerAwakenBuff(const CPowerAwakeningData& row) {
    const std::string place = PlaceOf(row.PowerAwakening_Type, row.Slot_Id);
    Remove(CharPowerAwakenStatData, {row.Stat_Id, "CharPowerAwaken_" + place});
    Remove(CharPowerAwakenStatData, {Tunables().PowerAwakening_Step_Stat_Id, "CharPowerAwakenStep_" + place});
    // The group's bonus depends on all its slots, so it goes with whichever is released first.
    Remove(CharPowerAwakenStatData, BestGroupBonus(row.PowerAwakening_Type));
}

// Body

void GrownStats::SetAllBodyBuff() {
    for (const auto& slot : UserBodyData()->BodyDataList) SetBodyBuff(*slot);
}

void GrownStats::SetBodyBuff(const CUserBodyDetailData& slot) {
    // Body level and the slot's step choose the row; the slot's number then chooses the column in
    // it.
    const CBodyData* row = Charts().GetBodyData(UserBodyData()->BodyLevel, slot.Step);
    if (!row) return;
    // Slot numbers start at 1. The check covers both lists, since the value is read at the same
    // place as the stat.
    const int place = slot.SlotNum - 1;
    if (place < 0 || place >= std::ssize(row->Slot_Ids) || place >= std::ssize(row->Slot_Values)) {
        log.Message("Body " + PlaceOf(row->Body_Id, row->Step) + " has no slot " + ToText(slot.SlotNum));
        return;
    }
    // A value of zero or less sets nothing and leaves the slot's bonus as it is.
    if (row->Slot_Values[place] > 0)
        Set(BodyStatData, {row->Slot_Ids[place], "Body_" + ToText(slot.SlotNum), row->Slot_Values[place]});
}

// Runes

static StatBonus RuneBonus(const CUserRuneDetailData& rune, int kind, double value = 0) {
    // The key is made of slot and stat without the value, so ReleaseRuneBuff can leave the value
    // out and still name the same bonus.
    return {kind, "Rune_" + ToText(rune.SlotNum) + "_" + ToText(kind), value};
}

void GrownStats::SetAllRuneBuff() {
    for (const auto& rune : UserRuneData()->RuneDataList) SetRuneBuff(*rune);
    // The effects of level and colour are totals over all runes, so once after the loop is enough.
    SetRuneLevelEffectBuff();
    SetRuneColorEffectBuff();
}

void GrownStats::SetRuneBuff(const CUserRuneDetailData& rune) {
    const auto* row = FirstRow(RuneDataList(), [&](const CRuneData& each) {
        return each.Slot == rune.SlotNum && each.Color == rune.Color;
    });
    if (!row || rune.Level <= 0) return;
    // The row lists what such a rune can give, and the rune's own StatIds pick from it. If the row
    // gives 1.5 for stat 3 and 2 for stat 7, a rune of level 4 that has only stat 7 gives 8 of it.
    // The empty prefix does not matter, as RuneBonus makes its own key.
    for (const StatBonus& bonus : ListedBonuses("", row->HaveStat_Ids, row->HaveStat_Values))
        if (const int kind = static_cast<int>(bonus.kind); std::ranges::count(rune.StatIds, kind))
            Set(RuneStatData, RuneBonus(rune, kind, bonus.value * rune.Level));
}

// The keys come from the rune's StatIds, so call this while it still has those with which it was
// set.
void GrownStats::ReleaseRuneBuff(const CUserRuneDetailData& rune) {
    for (const int kind : rune.StatIds) Remove(RuneStatData, RuneBonus(rune, kind));
}

// Counts the levels of all runes together: levels 2, 3 and 5 give ten times Rune_Level_Value.
void GrownStats::SetRuneLevelEffectBuff() {
    int levels = 0;
    for (const auto& rune : UserRuneData()->RuneDataList) levels += rune->Level;
    if (levels > 0)
        Set(RuneStatData, {Tunables().Rune_Level_Id, "Level", Tunables().Rune_Level_Value * levels});
}

void GrownStats::SetRuneColorEffectBuff() {
    const auto& values = Tunables().Rune_Color_Stat_Values;
    for (int color = 1; color <= 5; ++color) {
        const auto runes =
            std::ranges::count(UserRuneData()->RuneDataList, color, &CUserRuneDetailData::Color);
        // How many thresholds the colour has reached, which is also the place of its value,
        // counted from 1. With thresholds 2, 4 and 6, five runes reach two, and `values[1]`
        // applies. The values must therefore stand in the order of rising thresholds.
        const auto reached =
            std::ranges::count_if(Tunables().Rune_Color_Count, [=](int needed) { return needed <= runes; });
        StatBonus bonus{Tunables().Rune_Color_Stat_Id, "Color_" + ToText(color)};
        if (0 < reached && reached <= std::ssize(values)) bonus.value = values[reached - 1];
        // A colour that has dropped below its first threshold loses its bonus here, so the same
        // call serves after a rune is put in and after one is taken out.
        if (bonus.value > 0)
            Set(RuneStatData, bonus);
        else
            Remove(RuneStatData, bonus);
    }
}

}  // namespace lamp
