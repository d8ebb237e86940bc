/*
 * Holds the power awakening slots and turns them into columns of two numbers, grade and lock.
 * Reading walks the chart, creates a slot for each row that has a column, and takes the stat and
 * its value from the chart again, so a changed chart changes the bonus of a stored grade. Lookups
 * go by group and slot id, while column names use the chart row's id.
 */
#include "lampwright/data/records/CUserPowerAwakenData.h"

#include <algorithm>

#include "lampwright/data/charts/GrowthRows.h"

namespace lamp {

static std::string PowerColumn(int id) {
    return "PowerAwaken_" + ToText(id);
}

// Clears only the roll. The ids and the slot number stay, so the slot can still be found and keeps
// its column.
void CUserPowerAwakenDetailData::Reset() {
    Grade = GradeType::None;
    StatId = 0;
    StatValue = 0;
    IsLock = false;
}

void CUserPowerAwakenData::Describe(RecordColumns& columns) {
    if (!columns.IsReading()) {
        // Slots without a grade are written too. A locked slot of grade 3 becomes 3, 1 and an
        // unlocked one 3, -1.
        for (const Entry& slot : PowerAwakenDataList)
            columns.Write(PowerColumn(slot->PowerAwakenId),
                          std::vector{static_cast<int>(slot->Grade), slot->IsLock ? 1 : -1});
        return;
    }
    for (const CPowerAwakeningData* row : RecordColumns::Walked(PowerAwakeningDataList())) {
        const std::string name = PowerColumn(row->PowerAwakening_Id);
        if (!columns.Has(name)) continue;
        std::vector<int> stored;  // grade, lock
        columns.Read(name, stored);
        // Created before the grade is checked, so a column with an empty or bad value still yields
        // an empty slot.
        const Entry slot =
            CreatePowerAwakenData(row->PowerAwakening_Id, row->PowerAwakening_Type, row->Slot_Id);
        const int grade = stored.empty() ? 0 : stored[0];
        if (grade == static_cast<int>(GradeType::None)) continue;
        // The grade is checked against the row's values because it is used as an index below: with
        // five values, 1 to 5 pass and 6 is reported.
        if (stored.size() < 2 || grade < 1 || grade > static_cast<int>(row->Values.size())) {
            columns.Report(name, "is no grade and lock");
            continue;
        }
        slot->Grade = static_cast<GradeType>(grade);
        slot->StatId = row->Stat_Id;
        // Grades count from 1 and the list from 0, so grade 1 takes Values[0].
        slot->StatValue = row->Values[grade - 1];
        slot->IsLock = stored[1] == 1;
    }
}

CUserPowerAwakenData::Entry CUserPowerAwakenData::GetUserPowerAwakenDetailData(int powerAwakenType,
                                                                               int slotId) const {
    const auto found = std::ranges::find_if(PowerAwakenDataList, [&](const Entry& slot) {
        return slot->PowerAwakenType == powerAwakenType && slot->SlotId == slotId;
    });
    return found == PowerAwakenDataList.end() ? nullptr : *found;
}

SharedList<CUserPowerAwakenDetailData> CUserPowerAwakenData::GetUserPowerAwakenDetailDatas(
    int powerAwakenType) const {
    SharedList<CUserPowerAwakenDetailData> group;
    std::ranges::copy_if(PowerAwakenDataList, std::back_inserter(group),
                         [&](const Entry& slot) { return slot->PowerAwakenType == powerAwakenType; });
    return group;
}

CUserPowerAwakenData::Entry CUserPowerAwakenData::CreatePowerAwakenData(int powerAwakenId,
                                                                        int powerAwakenType, int slotId,
                                                                        GradeType grade, int statId,
                                                                        double statValue, bool isLock) {
    // Appends without looking for an existing slot; with two of the same group and slot id, the
    // lookup returns the first.
    return PowerAwakenDataList.emplace_back(
        std::make_shared<CUserPowerAwakenDetailData>(CUserPowerAwakenDetailData{
            powerAwakenId, powerAwakenType, slotId, grade, statId, statValue, isLock}));
}

ColumnBag CUserPowerAwakenData::GetParam(int powerAwakenType, int slotId) {
    const Entry slot = GetUserPowerAwakenDetailData(powerAwakenType, slotId);
    return slot ? GetParam({PowerColumn(slot->PowerAwakenId)}) : ColumnBag();
}

}  // namespace lamp
