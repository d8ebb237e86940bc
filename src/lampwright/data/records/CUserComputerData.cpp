/*
 * Keeps relic levels, stored as one number in a column for each relic. Reading follows the chart
 * and skips relics without a column, so absence from the list means never listed. EnhanceComputer
 * raises levels and queues the record itself; CreateComputerData adds at level 0 and leaves saving
 * to the caller.
 */
#include "lampwright/data/records/CUserComputerData.h"

#include "lampwright/data/charts/GrowthRows.h"

namespace lamp {

static auto MakeEntry(int id, int level) {
    return std::make_shared<CUserComputerDetailData>(CUserComputerDetailData{id, level});
}

void CUserComputerData::Describe(RecordColumns& columns) {
    if (!columns.IsReading()) {
        for (const auto& relic : ComputerDataList)
            columns.Write("Computer_" + ToText(relic->Id), relic->Level);
        return;
    }
    for (const CComputerData* row : RecordColumns::Walked(lamp::ComputerDataList())) {
        const std::string name = "Computer_" + ToText(row->Computer_Id);
        if (!columns.Has(name) || FindEntry(ComputerDataList, row->Computer_Id)) continue;
        columns.Read(name, ComputerDataList.emplace_back(MakeEntry(row->Computer_Id, 0))->Level);
    }
}

void CUserComputerData::CreateComputerData(const CComputerData* relic) {
    if (relic && !FindEntry(ComputerDataList, relic->Computer_Id))
        ComputerDataList.push_back(MakeEntry(relic->Computer_Id, 0));
}

bool CUserComputerData::EnhanceComputer(const std::vector<const CComputerData*>& relics) {
    bool hasRisen = false;
    for (const CComputerData* row : relics) {
        if (!row) continue;
        const auto owned = FindEntry(ComputerDataList, row->Computer_Id);
        // A row given twice counts twice: level 4 with Max_Level 5 rises to 5, and the second pass
        // is skipped.
        if (owned && owned->Level >= row->Max_Level) continue;
        if (owned)
            ++owned->Level;
        else
            ComputerDataList.push_back(MakeEntry(row->Computer_Id, 1));
        hasRisen = true;
    }
    Queue(GetParam());
    return hasRisen;
}

}  // namespace lamp
