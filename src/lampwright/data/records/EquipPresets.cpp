/*
 * Keeps a list of ids for each numbered preset and stores each list as one column. Put and
 * operator[] create a preset on first use, while Get only looks. Describe rebuilds the lists from
 * a row with the slot count that its caller gives, which is then the range that Put accepts.
 */
#include "lampwright/data/records/EquipPresets.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"

namespace lamp {

std::vector<int>& EquipPresets::operator[](int preset) {
    return idsOf.try_emplace(preset, newSlots).first->second;
}

int EquipPresets::Get(int preset, int slot) const {
    const auto found = idsOf.find(preset);
    return found != idsOf.end() && slot >= 0 && slot < std::ssize(found->second) ? found->second[slot] : 0;
}

bool EquipPresets::Put(int preset, int slot, int id) {
    std::vector<int>& ids = (*this)[preset];
    if (slot < 0 || slot >= std::ssize(ids)) {
        CGameUtils::Debug_LogError("preset " + ToText(preset) + " has no slot " + ToText(slot));
        return false;
    }
    ids[slot] = id;
    return true;
}

// An id that stands in the list twice is equipped once. Lists may be longer than the slots that there are
// now.
void EquipPresets::Describe(RecordColumns& columns, int presets, int slots) {
    if (!columns.IsReading()) {
        for (const auto& [preset, ids] : idsOf) columns.Write("Equip_" + ToText(preset), ids);
        return;
    }
    for (int preset = 1; preset <= presets; ++preset) {
        const std::string name = "Equip_" + ToText(preset);
        if (!columns.Has(name)) continue;
        std::vector<int> stored;
        columns.Read(name, stored);
        stored.resize(std::max(slots, 0));
        std::vector<int>& ids = idsOf[preset];
        ids.clear();
        // The count runs over the slots filled so far, so the first of two equal ids wins and the
        // others keep their positions: {3, 3, -1, 5} becomes {3, 0, 0, 5}.
        for (const int id : stored) ids.push_back(id > 0 && !std::ranges::count(ids, id) ? id : 0);
    }
}

}  // namespace lamp
