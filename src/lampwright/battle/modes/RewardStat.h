#pragma once
#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"

namespace lamp {

// Some places make the hero stronger by themselves: how far he has come there is the level of one stat.

// The chart's row of that stat.
template <class Chart>
const CCharacterEnhanceDataBase* RewardStatRow(const Chart& chart, int statId) {
    const CStatData* stat = Charts().GetStatData(statId);
    const auto found = std::ranges::find_if(
        chart, [&](const auto* row) { return stat && row->Stat_Type == stat->Status_Type; });
    return found == chart.end() ? nullptr : *found;
}

float RewardStatLevel(const CCharacterEnhanceDataBase* row);
// Queues it, and saves two seconds after the last call with that timer. The player sees what it was worth.
void SetRewardStatLevel(const CCharacterEnhanceDataBase* row, float level, const char* timer);

}  // namespace lamp
