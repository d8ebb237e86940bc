/*
 * Stores the end times of buffs, a column for each entry, with the column name built from a prefix
 * and the id. The two records differ in chart table, prefix and extra columns and share
 * DescribeBuffs for the rest. FindOrMake serves both loading and the Create methods, so an id is
 * not entered twice.
 */
#include "lampwright/data/records/BuffRecords.h"

#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/SocialRows.h"

namespace lamp {

BuffRecord::Entry BuffRecord::FindOrMake(BuffList& list, int id) {
    if (const Entry known = FindEntry(list, id)) return known;
    // The end time is left at 0, so a new entry does not run yet.
    return list.emplace_back(std::make_shared<CUserBuffDetailData>(CUserBuffDetailData{id}));
}

template <class Row>
void BuffRecord::DescribeBuffs(RecordColumns& columns, const std::string& prefix,
                               const std::vector<const Row*>& table, int Row::*id, BuffList& list) {
    // Entries must exist before the loop below, which visits the list and not the table.
    if (columns.IsReading())
        for (const Row* row : RecordColumns::Walked(table)) FindOrMake(list, row->*id);
    for (const Entry& buff : list) columns.Value(prefix + ToText(buff->Id), buff->EndTimestamp);
}

void CUserAdBuffData::Describe(RecordColumns& columns) {
    DescribeBuffs(columns, "AdBuff_", lamp::AdBuffDataList(), &CAdBuffData::Adbuff_Id, AdBuffDataList);
    COLUMNS(FreeAdGold, FreeAdExp, FreeAdDash)
}

BuffRecord::Entry CUserAdBuffData::CreateAdBuffDetailData(const CAdBuffData* buff) {
    return buff ? FindOrMake(AdBuffDataList, buff->Adbuff_Id) : nullptr;
}

void CUserWalkBuffData::Describe(RecordColumns& columns) {
    DescribeBuffs(columns, "WalkBuff_", TakeWalkDataList(), &CTakeWalkData::TakeWalk_Id, WalkBuffDataList);
    COLUMNS(TakeWalkStatValue)
}

BuffRecord::Entry CUserWalkBuffData::CreateWalkBuffDetailData(const CTakeWalkData* walk) {
    return walk ? FindOrMake(WalkBuffDataList, walk->TakeWalk_Id) : nullptr;
}

}  // namespace lamp
