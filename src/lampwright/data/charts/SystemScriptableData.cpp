/*
 * Turns rows of the system chart into typed tunables and answers questions about them. SetData
 * looks up a setter by the row's name, then hands the same row to SetFamilyEntry, which files
 * values under a number taken from the name. The getters choose a tunable by kind of summon,
 * grade, dungeon or stage, and fall back to a fixed answer where nothing fits. They read the
 * members at the time of the call, so a row applied later shows in the next answer.
 */
#include "lampwright/data/charts/SystemScriptableData.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <limits>
#include <unordered_map>

#include "engine/base/Strings.h"
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

using Setter = std::function<void(SystemScriptableData&, const std::string& value)>;

template <class T>
static void Parse(T& tunable, const std::string& value) {
    tunable = TryParse<T>(value);
}
// More specialised than the overload above, so tunables that are lists come here.
template <class T>
static void Parse(std::vector<T>& tunable, const std::string& value) {
    ReadCell(tunable, value);
}

// Keeps a pointer to the member and not to an object, so one table of setters serves any
// SystemScriptableData.
template <class T>
static Setter SetterOf(T SystemScriptableData::*tunable) {
    return [tunable](SystemScriptableData& data, const std::string& value) { Parse(data.*tunable, value); };
}

void SystemScriptableData::SetData(const CSystemData& row) {
    // Built once, on the first call. The list that declares the members in the header is expanded
    // again here, so a new entry in it gets its member and its setter together.
    static const std::unordered_map<std::string, Setter> setters{
#define TUNABLE(Type, name, ...) {#name, SetterOf(&SystemScriptableData::name)},
#include "lampwright/data/charts/Tunables.inc"
#undef TUNABLE
        {"AuraPiece_Convert_Goods_Value", SetterOf(&SystemScriptableData::AuraPieceConvertGoodsValue)}};

    if (const auto setter = setters.find(row.System); setter != setters.end())
        setter->second(*this, row.Value);
    // Runs whether or not a setter was found: families are matched by their own test.
    SetFamilyEntry(row);
}

void SystemScriptableData::SetFamilyEntry(const CSystemData& row) {
    const std::vector<std::string> pieces = Split(row.System, "_");
    // The key is the piece after the family's name: "GogoReward_Rates_100" splits into three
    // pieces, and piece 2 is 100. A name without that piece is passed over, which also keeps the
    // index in range.
    const auto isOf = [&](std::string_view family, size_t keyPiece) {
        return row.System.find(family) != std::string::npos && pieces.size() > keyPiece;
    };
    if (isOf("GogoReward_Rates", 2)) Parse(GogoReward_Rates[TryParse<int>(pieces[2])], row.Value);
    if (isOf("DailyReachReward_Values", 2)) {
        // The name gives the last stage of a band of a hundred: 300 stands for stages 201 to 300.
        // A band that begins at the same stage is overwritten; a new one goes to the end, so the
        // list keeps the order of the rows.
        const int last = TryParse<int>(pieces[2]), first = last - 99;
        auto band = std::ranges::find(DailyRankRewardDataList, first, &CDailyRankRewardData::StageLevel_Min);
        if (band == DailyRankRewardDataList.end())
            band = DailyRankRewardDataList.insert(band, CDailyRankRewardData{});
        *band = {first, last, DataId::Jewel, TryParse<double>(row.Value)};
    }
    if (isOf("Wave_Reward_Values", 3)) Parse(Wave_Reward_Values[TryParse<int>(pieces[3])], row.Value);
    if (isOf("PowerAwakening_Step_Stat_Values", 4))
        Parse(PowerAwakening_Step_Stat_Values[TryParse<int>(pieces[4])], row.Value);
}

// What each kind of summon has of its own.
struct SummonTunables {
    using T = SystemScriptableData;
    SummonType kind;
    // These are pointers to members, so the table can be constant while the values they lead to
    // change with the chart.
    int T::*maxLevel;
    int T::*repeatReward;  // none for some
    std::vector<double> T::*costs;
    std::vector<int> T::*counts;
};

// Gives null for a kind that is not in the table, which callers have to check. Decoration and aura
// pieces share the weapons' highest level and have no repeat reward.
static const SummonTunables* FindSummon(SummonType kind) {
    using T = SystemScriptableData;
    // Static, because the caller gets a pointer into it.
    static constexpr SummonTunables summons[]{
        {SummonType::Weapon, &T::Summon_Weapon_MaxLevel, &T::Summon_Weapon_RepeatReward, &T::WeaponSummonCost,
         &T::WeaponSummonCount},
        {SummonType::Armor, &T::Summon_Armor_MaxLevel, &T::Summon_Armor_RepeatReward, &T::ArmorSummonCost,
         &T::ArmorSummonCount},
        {SummonType::Skill, &T::Summon_Skill_MaxLevel, &T::Summon_Skill_RepeatReward, &T::SkillSummonCost,
         &T::SkillSummonCount},
        {SummonType::Partner, &T::Summon_Partner_MaxLevel, &T::Summon_Partner_RepeatReward,
         &T::PartnerSummonCost, &T::PartnerSummonCount},
        {SummonType::Gogo, &T::Summon_Gogo_MaxLevel, &T::Summon_Gogo_RepeatReward, &T::GogoSummonCost,
         &T::GogoSummonCount},
        {SummonType::Decoration, &T::Summon_Weapon_MaxLevel, nullptr, &T::DecoSummonCost,
         &T::DecoSummonCount},
        {SummonType::AuraPiece, &T::Summon_Weapon_MaxLevel, nullptr, &T::AuraPieceSummonCost,
         &T::AuraPieceSummonCount}};
    const auto summon = std::ranges::find(summons, kind, &SummonTunables::kind);
    return summon == std::end(summons) ? nullptr : summon;
}

template <class T>
static bool HasPosition(const std::vector<T>& list, int position) {
    return position >= 0 && position < static_cast<int>(list.size());
}

// A kind outside the table is answered with the weapons' level.
int SystemScriptableData::GetMaxSummonLevel(SummonType kind) const {
    const SummonTunables* summon = FindSummon(kind);
    return summon ? this->*summon->maxLevel : Summon_Weapon_MaxLevel;
}
int SystemScriptableData::GetMaxSummonLevel(const CSummonData& row) const {
    return GetMaxSummonLevel(row.Summon_Type);
}

// 0 stands both for an unknown kind and for one without a repeat reward.
int SystemScriptableData::GetSummonRepeatRewardIds(SummonType kind) const {
    const SummonTunables* summon = FindSummon(kind);
    return summon && summon->repeatReward ? this->*summon->repeatReward : 0;
}
int SystemScriptableData::GetSummonRepeatRewardIds(const CSummonData& row) const {
    return GetSummonRepeatRewardIds(row.Summon_Type);
}

// The two failures differ: an unknown kind costs 100, while a position outside a known kind's list
// costs the largest double. With costs of 500 and 1500, position 1 gives 1500 and position 2 the
// largest double.
double SystemScriptableData::GetSummonCost(SummonType kind, int position) const {
    const SummonTunables* summon = FindSummon(kind);
    if (!summon) return 100;
    const std::vector<double>& costs = this->*summon->costs;
    return HasPosition(costs, position) ? costs[position] : std::numeric_limits<double>::max();
}

// Points at the member itself, so the list changes under the caller when SetData replaces it.
const std::vector<int>* SystemScriptableData::GetSummonCounts(SummonType kind) const {
    const SummonTunables* summon = FindSummon(kind);
    return summon ? &(this->*summon->counts) : nullptr;
}

int SystemScriptableData::GetSummonCount(SummonType kind, int position) const {
    const std::vector<int>* counts = GetSummonCounts(kind);
    return counts && HasPosition(*counts, position) ? (*counts)[position] : 0;
}

// By grade, D first; other grades are answered like D.
static double OfGrade(GradeType grade, const std::array<double, 6>& values) {
    // The grades from D to SS have to be numbered 1 to 6 without gaps, as the number less one is
    // the position in the array.
    const bool isGrade = GradeType::Grade_D <= grade && grade <= GradeType::Grade_SS;
    return values[isGrade ? static_cast<int>(grade) - 1 : 0];
}

double SystemScriptableData::GetAwakeningCost(GradeType grade) const {
    return OfGrade(grade, {Awakening_Cost_D, Awakening_Cost_C, Awakening_Cost_B, Awakening_Cost_A,
                           Awakening_Cost_S, Awakening_Cost_SS});
}

double SystemScriptableData::GetAwakeningLockCost(GradeType grade) const {
    return OfGrade(grade, {Awakening_Lock_Cost_D, Awakening_Lock_Cost_C, Awakening_Lock_Cost_B,
                           Awakening_Lock_Cost_A, Awakening_Lock_Cost_S, Awakening_Lock_Cost_SS});
}

// 100 answers both for a dungeon without content and for content that names no last step.
int SystemScriptableData::GetDungeonMaxStep(DungeonType kind) const {
    const Content* content = FindContent(kind);
    return content && content->lastStep ? this->*content->lastStep : 100;
}

// Grade_SS has no case of its own and gets 1, like any other value.
int SystemScriptableData::GetPartnerCombineValue(GradeType grade) const {
    switch (grade) {
        case GradeType::Grade_D:
            return Partner_Combine_D_105_Value;
        case GradeType::Grade_C:
            return Partner_Combine_C_105_Value;
        case GradeType::Grade_B:
            return Partner_Combine_B_105_Value;
        case GradeType::Grade_A:
            return Partner_Combine_A_105_Value;
        case GradeType::Grade_S:
            return Partner_Combine_S_105_Value;
        default:
            return 1;
    }
}

// A grade's position in PowerAwakening_Step_Stat_Grade is also its position in the planet's
// values. If that list were 4, 5, 6, grade 5 would take the second value.
double SystemScriptableData::GetPowerAwakeningStepStatValue(UniverseType planet, GradeType grade) const {
    const auto* values = PowerAwakening_Step_Stat_Values.Find(static_cast<int>(planet));
    const auto& grades = PowerAwakening_Step_Stat_Grade;
    const int position =
        static_cast<int>(std::ranges::find(grades, static_cast<int>(grade)) - grades.begin());
    // A grade that is not listed gets a position equal to the size of the list; the test against
    // grades.size() stops it even when the planet has more values than that.
    return values && position < static_cast<int>(grades.size()) && HasPosition(*values, position)
               ? (*values)[position]
               : 0;
}

const std::vector<double>* SystemScriptableData::GetWaveRewardValues(int stage, int lastStage) const {
    // Rounds up to the hundred that names the entry: stages 1 to 100 give 100, and 101 gives 200.
    const int bucket = (stage - 1) / 100 * 100 + 100;
    if (const auto* values = Wave_Reward_Values.Find(bucket)) return values;
    if (Wave_Reward_Values.IsEmpty()) return nullptr;

    const std::vector<double>& first = Wave_Reward_Values.begin()->second;
    if (stage < 1) return &first;
    const std::pair<const int, std::vector<double>>* last = nullptr;
    // Leaves the last entry in the pointer, which cannot be null as the map is not empty here.
    // This and the search below need the keys in ascending order.
    for (const auto& entry : Wave_Reward_Values) last = &entry;
    if (stage >= lastStage || stage > last->first) return &last->second;

    const std::vector<double>* nearest = &first;
    int distance = 10000;
    // Takes the closest entry at or above the bucket. With keys 100, 300 and 500, stage 150 has
    // bucket 200: 100 is skipped, 300 is 150 away and is taken, and 500 is 350 away and ends the
    // search.
    for (const auto& [key, values] : Wave_Reward_Values) {
        if (key < bucket) continue;
        const int away = std::abs(key - stage);
        if (away > distance) break;
        if (away == distance) continue;
        distance = away;
        nearest = &values;
    }
    return nearest;
}

}  // namespace lamp
