/*
 * Packs each equipped rune into a flat list of numbers and keeps one column for each slot. When
 * reading, Describe tries the slots in turn and takes only runes that pass its test against the
 * chart. The slot is not part of the cell; it comes from the column's name.
 */
#include "lampwright/data/records/CUserRuneData.h"

#include <algorithm>

#include "lampwright/data/charts/GrowthRows.h"

namespace lamp {

static constexpr int slots = 5;

// Colour 2, level 7 and stats 11 and 14 become [2, 7, 11, 14].
Json ToCell(const CUserRuneDetailData& rune) {
    Json cell = Json::array({rune.Color, rune.Level});
    for (const int stat : rune.StatIds) cell.push_back(stat);
    return cell;
}

void FromCell(const Json& cell, CUserRuneDetailData& rune) {
    std::vector<int> numbers;
    FromCell(cell, numbers);
    // A shorter cell leaves the rune untouched; a new one then stays at level 0, which Describe
    // turns away.
    if (numbers.size() < 2) return;
    rune.Color = numbers[0];
    rune.Level = numbers[1];
    // Stats are appended, so the rune has to come in without any.
    std::copy_if(numbers.begin() + 2, numbers.end(), std::back_inserter(rune.StatIds),
                 [](int stat) { return stat > 0; });
}

void CUserRuneData::Describe(RecordColumns& columns) {
    COLUMNS(SummonCount, ReceivedReward)
    COLUMNS_IF_PRESENT(NewRune)
    if (!columns.IsReading()) {
        for (const Entry& rune : RuneDataList) columns.Write("Rune_" + ToText(rune->SlotNum), rune);
        return;
    }
    const auto& chart = RecordColumns::Walked(lamp::RuneDataList());
    const auto isWhole = [&](const CUserRuneDetailData& rune) {
        const bool isKnown = std::ranges::any_of(chart, [&](const CRuneData* row) {
            return row->Slot == rune.SlotNum && row->Color == rune.Color;
        });
        return isKnown && rune.Level > 0 && !rune.StatIds.empty();
    };
    // A waiting rune that fails the test is reset to slot 0, which means that there is none.
    if (!isWhole(NewRune)) NewRune = {};
    for (int slot = 1; slot <= slots; ++slot) {
        Entry rune;
        columns.Read("Rune_" + ToText(slot), rune);
        // The slot has to be set before the test, which looks for a chart row with the same slot
        // and colour.
        rune->SlotNum = slot;
        if (isWhole(*rune)) RuneDataList.push_back(rune);
    }
}

CUserRuneData::Entry CUserRuneData::GetUserRuneDetailData(int slot) const {
    const auto found = std::ranges::find(RuneDataList, slot, [](const Entry& rune) { return rune->SlotNum; });
    return found == RuneDataList.end() ? nullptr : *found;
}

// The slot should be free beforehand: this only appends, and the lookup by slot returns the first
// match.
CUserRuneData::Entry CUserRuneData::CreateRuneDetailData(const CRuneData& rune, int level,
                                                         const std::vector<int>& statIds) {
    return RuneDataList.emplace_back(
        std::make_shared<CUserRuneDetailData>(CUserRuneDetailData{rune.Slot, rune.Color, level, statIds}));
}

ColumnBag CUserRuneData::GetParam(const Entry& rune) {
    return rune ? GetParam({"Rune_" + ToText(rune->SlotNum)}) : ColumnBag();
}

}  // namespace lamp
