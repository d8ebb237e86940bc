/*
 * Keeps each source's bonuses under stat and key, and rebuilds a stat's total from the defaults
 * and every source whenever one of its bonuses changes. Set, Remove, Replace and ReleaseAll edit a
 * source first and sum afterwards, so the sheet follows the sources. The free functions turn chart
 * lists and awakened slots into bonuses, and the awakening methods spread those over two sources.
 * The defaults must be set before the first bonus, as each sum starts from them.
 */
#include "lampwright/stats/StatSources.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "lampwright/data/records/AwakenedEntry.h"

namespace lamp {

void StatSources::SetDefaultStatData(const StatusDefaultData& defaults) {
    // The base class takes the defaults first, because the sums below read them.
    CharacterStatus::SetDefaultStatData(defaults);
    for (int kind = 1; kind < static_cast<int>(StatusType::Max); ++kind)
        ConvertStatDataToStatValue(static_cast<StatusType>(kind));
}

void StatSources::ConvertStatDataToStatValue(StatusType kind) {
    double sum = DefaultStatData->GetValue(kind);
// The list in StatSources.inc also declares the members in the header, so a source added there is
// declared and summed alike.
#define SOURCE(name) sum += name.GetValue(kind);
#include "lampwright/stats/StatSources.inc"
#undef SOURCE
    CharacterStatus::ConvertStatDataToStatValue(kind, sum);
}

void StatSources::Set(CStatManagedData& source, const StatBonus& bonus) {
    // Chart lists may hold None as a filler; it is skipped here, so ListedBonuses can keep its
    // numbering.
    if (bonus.kind == StatusType::None) return;
    source.SetStatDetailData(bonus.kind, bonus.key, bonus.value);
    ConvertStatDataToStatValue(bonus.kind);
}

void StatSources::Set(CStatManagedData& source, const StatBonuses& bonuses) {
    for (const StatBonus& bonus : bonuses) Set(source, bonus);
}

void StatSources::Remove(CStatManagedData& source, const StatBonus& bonus) {
    // Only stat and key matter; the bonus's value is ignored.
    source.RemoveStatDetailData(bonus.kind, bonus.key);
    ConvertStatDataToStatValue(bonus.kind);
}

void StatSources::Remove(CStatManagedData& source, const StatBonuses& bonuses) {
    for (const StatBonus& bonus : bonuses) Remove(source, bonus);
}

void StatSources::Replace(CStatManagedData& source, StatusType previous, const StatBonus& bonus) {
    // An entry is filed under its stat, so a new stat would not overwrite the old entry. With the
    // same stat, Set alone replaces the value.
    if (previous != bonus.kind) Remove(source, {previous, bonus.key});
    Set(source, bonus);
}

void StatSources::ReleaseAll(CStatManagedData& source) {
    // The stats are noted before the release, while the source still lists them, and summed after
    // it.
    std::vector<StatusType> kinds;
    for (const auto& [kind, list] : source.DicStatListDatas) kinds.push_back(kind);
    source.Release();
    for (const StatusType kind : kinds) ConvertStatDataToStatValue(kind);
}

static double At(const std::vector<double>& list, size_t place) {
    return place < list.size() ? list[place] : 0;
}

// The list of stats sets the length; missing values or steps count as 0. Values of 10 and 4 with a
// single step of 2 and a stepCount of 3 give 10 + 2 * 3 = 16 and 4 + 0 * 3 = 4, under keys ending
// in 0 and 1, or in 1 and 2 if firstNumber is 1.
StatBonuses ListedBonuses(const std::string& key, const std::vector<int>& kinds,
                          const std::vector<double>& values, const std::vector<double>& steps,
                          double stepCount, int firstNumber) {
    StatBonuses bonuses;
    for (size_t i = 0; i < kinds.size(); ++i)
        bonuses.emplace_back(kinds[i], key + ToText(firstNumber + i),
                             At(values, i) + At(steps, i) * stepCount);
    return bonuses;
}

StatBonus SlotBonus(const std::string& key, const CUserStatAwakenDetailData& slot) {
    // A negative stat id is raised to 0 before it becomes a StatusType.
    return {std::max(slot.StatId, 0), key + ToText(slot.SlotId), slot.StatValue};
}

StatBonuses SlotBonuses(const std::string& key, const AwakenedEntry& entry) {
    StatBonuses bonuses;
    for (const auto& slot : entry.AwakenDataList) bonuses.push_back(SlotBonus(key, *slot));
    return bonuses;
}

void StatSources::SetAwakening(const Awakening& awakening, const AwakenedEntry& entry, bool isEquipped) {
    if (isEquipped) Set(awakening.slots, SlotBonuses(awakening.slotKey, entry));
    // A level bonus of 0 is not entered, and an earlier one is not removed either.
    if (awakening.forLevel.value > 0) Set(awakening.owned, awakening.forLevel);
    SetGradeBonus(awakening, entry);
}

void StatSources::ReplaceAwakenedSlot(const Awakening& awakening, const AwakenedEntry& entry,
                                      StatusType previous, const CUserStatAwakenDetailData& slot,
                                      bool isEquipped) {
    if (isEquipped) Replace(awakening.slots, previous, SlotBonus(awakening.slotKey, slot));
    // Runs even for something not equipped, as the grade bonus comes from owning it.
    SetGradeBonus(awakening, entry);
}

void StatSources::SetGradeBonus(const Awakening& awakening, const AwakenedEntry& entry) {
    const auto bestSlots = std::ranges::count(entry.AwakenDataList, static_cast<int>(GradeType::Grade_SS),
                                              &CUserStatAwakenDetailData::Grade);
    // Counted anew on each call, so the bonus also goes when a slot loses the best grade: with a
    // slotCount of 5, five such slots set it and four remove it.
    if (bestSlots >= awakening.slotCount)
        Set(awakening.owned, awakening.forGrade);
    else
        Remove(awakening.owned, awakening.forGrade);
}

}  // namespace lamp
