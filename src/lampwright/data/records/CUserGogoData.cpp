/*
 * Reads and writes excavated items and the contents of the timed boxes, and adds an item only
 * while its id is not listed.
 */
#include "lampwright/data/records/CUserGogoData.h"

#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

void CUserGogoData::Describe(RecordColumns& columns) {
    columns.Entries("Gogo_", GogoItemDataList(), GogoDataList);
    // Drawn items with a negative id or a count below 1 are dropped after reading.
    COLUMNS(ReceiveTimestamp, ReceiveItemList)
    if (columns.IsReading())
        std::erase_if(ReceiveItemList, [](const auto& item) { return item->Id < 0 || item->Count < 1; });
}

CUserGogoData::Entry CUserGogoData::CreateUserGogoDetailData(int dataId, int level, double count) {
    if (FindEntry(GogoDataList, dataId)) return nullptr;
    const Entry entry = std::make_shared<CUserGogoDetailData>(dataId, count);
    entry->Level = level;
    return GogoDataList.emplace_back(entry);
}

}  // namespace lamp
