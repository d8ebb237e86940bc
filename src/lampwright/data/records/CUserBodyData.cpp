/*
 * Stores the training step of each body slot in a column of its own, beside the level and the
 * failure count. Reading makes entries just for slots whose column exists, so a lookup gives null
 * for an untrained slot.
 */
#include "lampwright/data/records/CUserBodyData.h"

#include "lampwright/data/charts/GrowthRows.h"

#include <algorithm>

namespace lamp {

static std::string SlotColumn(int slot) {
    return "Body_" + ToText(slot);
}

void CUserBodyData::Describe(RecordColumns& columns) {
    COLUMNS(BodyLevel, FailedCount)
    for (const Entry& slot : BodyDataList) columns.Write(SlotColumn(slot->SlotNum), slot->Step);
    // Slot numbers run from 1 to evolutionSlot; a stored column beyond that is not read here.
    for (int slot = 1; slot <= evolutionSlot; ++slot)
        if (columns.Has(SlotColumn(slot)))
            columns.Read(SlotColumn(slot), CreateBodyDetailData(slot, 0)->Step);
}

CUserBodyData::Entry CUserBodyData::GetUserBodyDetailData(int slotNumber) const {
    const auto found =
        std::ranges::find(BodyDataList, slotNumber, [](const Entry& slot) { return slot->SlotNum; });
    return found == BodyDataList.end() ? nullptr : *found;
}

ColumnBag CUserBodyData::GetParam(int slotNumber, int step) const {
    return ColumnBag().Add(SlotColumn(slotNumber), step);
}

}  // namespace lamp
