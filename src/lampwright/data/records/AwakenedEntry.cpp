/*
 * Looks up, sets and fills the awakening slots of one owned thing, and passes them through its
 * record columns. SetAwakenDetailData and FillSlots both search by slot id first and append only
 * when nothing is found, which keeps ids unique. After a read, DescribeAwakening applies the same
 * rule to the stored list.
 */
#include "lampwright/data/records/AwakenedEntry.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"

namespace lamp {

AwakenedEntry::Slot AwakenedEntry::GetStatAwakenDetailData(int slotId) const {
    const auto found =
        std::ranges::find(AwakenDataList, slotId, [](const Slot& slot) { return slot->SlotId; });
    return found == AwakenDataList.end() ? nullptr : *found;
}

AwakenedEntry::Slot AwakenedEntry::AddStatAwakenDetailData(int slotId, int grade, int statId,
                                                           double statValue, bool isLock) {
    return AwakenDataList.emplace_back(
        std::make_shared<CUserStatAwakenDetailData>(slotId, grade, statId, statValue, isLock));
}

void AwakenedEntry::SetAwakenDetailData(int slotId, GradeType grade, const CStatData& stat, double value,
                                        bool isLock) {
    if (const Slot slot = GetStatAwakenDetailData(slotId))
        slot->SetData(slotId, static_cast<int>(grade), stat.Data_Id, value, isLock);
    else
        AddStatAwakenDetailData(slotId, static_cast<int>(grade), stat.Data_Id, value, false);
}

void AwakenedEntry::FillSlots(GradeType grade, int slots) {
    // The awakening level itself is excluded: with AwakenLevel 3 and slots 5, ids 1 and 2 are
    // filled.
    for (int id = 1; id <= slots && id < AwakenLevel; ++id) {
        Slot slot = GetStatAwakenDetailData(id);
        if (slot && slot->StatId > 0) continue;
        const auto* roll = Charts().GetAwakeningStatDefaultData(grade);
        // Checked before a slot is appended, so a throw leaves no empty slot behind.
        if (!roll) throw std::runtime_error("no awakening stat for grade " + ToText(static_cast<int>(grade)));
        if (!slot) slot = AwakenDataList.emplace_back(std::make_shared<CUserStatAwakenDetailData>());
        slot->SetData(id, static_cast<int>(roll->Grade), roll->Stat_Type, roll->Min_Value, false);
    }
}

void AwakenedEntry::DescribeAwakening(RecordColumns& columns) {
    COLUMNS(Level, AwakenLevel, AwakenDataList)
    if (!columns.IsReading()) return;
    // The swap empties the member list, so the lookup below sees only slots already kept. The
    // first of each id stays, in stored order: ids 2, 0, 2, 1 become 2, 1.
    SharedList<CUserStatAwakenDetailData> read;
    read.swap(AwakenDataList);
    for (const Slot& slot : read)
        if (slot->SlotId > 0 && !GetStatAwakenDetailData(slot->SlotId)) AwakenDataList.push_back(slot);
}

}  // namespace lamp
