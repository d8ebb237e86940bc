/*
 * Reads and writes the owned decorations as Deco_ columns, and adds a new one only while its id is
 * not listed, so that no two entries share a column.
 */
#include "lampwright/data/records/CUserDecoData.h"

#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

void CUserDecoData::Describe(RecordColumns& columns) {
    columns.Entries("Deco_", DecoItemDataList(), DecoDetailDatas);
}

CUserDecoData::Entry CUserDecoData::CreateUserDecoDetailData(int dataId, int level, double count) {
    if (FindEntry(DecoDetailDatas, dataId)) return nullptr;
    const Entry entry = std::make_shared<CUserDecoDetailData>(dataId, count);
    entry->Level = level;
    return DecoDetailDatas.emplace_back(entry);
}

}  // namespace lamp
