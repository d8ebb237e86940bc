/*
 * Keeps the stars that have an entry and gathers the columns of chosen ones. The chart groups its
 * stars by element, so Describe first joins the groups into one list for Entries.
 */
#include "lampwright/data/records/CUserStarData.h"

#include "lampwright/data/charts/GrowthRows.h"

namespace lamp {

void CUserStarData::Describe(RecordColumns& columns) {
    std::vector<const CStarData*> chart;
    for (const auto& [element, stars] : DicStarDataList())
        chart.insert(chart.end(), stars.begin(), stars.end());
    columns.Entries("Star_", chart, StarDataList, &CStarData::Star_Id);
}

CUserStarData::Entry CUserStarData::GetUserStarDetailData(const CStarData* star) const {
    return star ? FindEntry(StarDataList, star->Star_Id) : nullptr;
}

ColumnBag CUserStarData::GetParam(const std::vector<const CStarData*>& stars) const {
    ColumnBag bag;
    // A null star or one without an entry adds nothing, so the bag can come out empty.
    for (const CStarData* star : stars)
        if (const Entry entry = GetUserStarDetailData(star)) bag.Add("Star_" + ToText(entry->Id), entry);
    return bag;
}

}  // namespace lamp
