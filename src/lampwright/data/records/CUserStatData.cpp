/*
 * Keeps a fighter's values by status type, takes them from a row or a live Status, and draws them
 * onto another sheet at a given strength. The stat chart decides in every method which stats are
 * handled.
 */
#include "lampwright/data/records/CUserStatData.h"

#include <algorithm>

#include "lampwright/core/Status.h"
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"

namespace lamp {

// Nobody is weaker than a new fighter.
void CUserStatData::Describe(RecordColumns& columns) {
    const auto& chart = DicStatData();
    if (columns.IsReading()) RecordColumns::Walked(chart);
    for (const auto& [kind, stat] : chart) {
        double value = stat->Stat_Default_Value;
        // The chart's default is the floor: with a default of 100, a stored 80 is read as 100 and
        // a stored 130 stays.
        if (columns.IsReading()) {
            columns.Read(stat->Key, value);
            StatusData[stat->Status_Type] = std::max<double>(value, stat->Stat_Default_Value);
        } else {
            const auto known = StatusData.find(stat->Status_Type);
            columns.Write(stat->Key, RoundEven(known == StatusData.end() ? value : known->second, 5));
        }
    }
}

bool CUserStatData::SetupStatusData(const Status* status) {
    // The flag is only read here, so whoever sets it also has to clear it.
    if (!status || !IsChangedCombatPower) return false;
    for (const auto& [kind, stat] : DicStatData())
        StatusData[stat->Status_Type] = status->GetStatusValue(stat->Status_Type);
    return true;
}

void CUserStatData::DrawStatus(Status& sheet, double strength) const {
    // Defaults go in first, because a stat without a known value is skipped below and keeps its
    // default.
    sheet.SetDefaultStatData(DefaultStats());
    for (const auto& [id, stat] : DicStatData()) {
        const auto known = StatusData.find(stat->Status_Type);
        if (known == StatusData.end()) continue;
        // A percent stat with a default of 1 is a factor and is not scaled: at strength 0.5 a
        // plain 200 is drawn as 100, but a factor of 1.5 stays 1.5.
        const bool isMultiplier =
            stat->Value_Type == StatusValueType::Percent && stat->Stat_Default_Value == 1;
        sheet.SetupStatusValue(known->first, isMultiplier ? known->second : known->second * strength);
    }
}

}  // namespace lamp
