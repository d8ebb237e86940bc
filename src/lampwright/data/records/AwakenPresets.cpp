/*
 * Holds awakening slots by preset and moves them to and from record columns. Read discards the map
 * and rebuilds it from the list of open slots, rolling a default where no stat is stored; Write
 * gives a column to slots with a positive id. Lookups and Add hand out shared pointers, so a
 * change made through one reaches the next Write.
 */
#include "lampwright/data/records/AwakenPresets.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"

namespace lamp {

const AwakenPresets::Slots* AwakenPresets::Find(int preset) const {
    const auto found = presets.find(preset);
    return found == presets.end() ? nullptr : &found->second;
}

AwakenPresets::Slot AwakenPresets::Find(int preset, int slotId) const {
    const Slots* slots = Find(preset);
    if (!slots) return nullptr;
    const auto found = std::ranges::find(*slots, slotId, [](const Slot& slot) { return slot->SlotId; });
    return found == slots->end() ? nullptr : *found;
}

AwakenPresets::Slot AwakenPresets::Add(int preset, int slotId, int grade, int statId, double value,
                                       bool isLock) {
    // A repeated slotId is appended as well, and Find then returns the earlier entry.
    return presets[preset].emplace_back(
        std::make_shared<CUserStatAwakenDetailData>(slotId, grade, statId, value, isLock));
}

void AwakenPresets::Write(RecordColumns& columns) const {
    for (const auto& [preset, slots] : presets)
        for (const Slot& slot : slots)
            if (slot->SlotId > 0) columns.Write(Column(preset, slot->SlotId), slot);
}

// Throws when the chart has no row for the grade; Read then ends with the presets filled so far.
static void SetDefaultRoll(CUserStatAwakenDetailData& slot, const AwakenPresets::OpenSlot& open) {
    const auto* roll = Charts().GetAwakeningStatDefaultData(open.grade);
    if (!roll)
        throw std::runtime_error("no awakening stat for grade " + ToText(static_cast<int>(open.grade)));
    slot.SetData(open.id, static_cast<int>(roll->Grade), roll->Stat_Type, roll->Min_Value, false);
}

void AwakenPresets::Read(RecordColumns& columns, const std::vector<OpenSlot>& openSlots) {
    presets.clear();
    const int count = Tunables().Awaken_Max_Preset;
    for (int preset = 1; preset <= count; ++preset) {
        // Makes the list even when openSlots is empty, so Find(preset) is not null afterwards.
        Slots& slots = presets[preset];
        for (const OpenSlot& open : openSlots) {
            if (Find(preset, open.id)) continue;
            const Slot slot = std::make_shared<CUserStatAwakenDetailData>();
            columns.Read(Column(preset, open.id), *slot);
            // Set after the read, because Find and Write go by this id.
            slot->SlotId = open.id;
            if (slot->StatId < 1) SetDefaultRoll(*slot, open);
            slots.push_back(slot);
        }
    }
}

}  // namespace lamp
