#pragma once
#include <map>
#include <vector>

#include "lampwright/data/records/RecordColumns.h"

namespace lamp {

// The skills, or partners, of each preset: an id for each slot, 0 for an empty one. Presets are numbered from
// 1, slots from 0.
class EquipPresets {
 public:
    std::vector<int>& operator[](int preset);  // a new one has five empty slots
    int Get(int preset, int slot) const;       // 0 past the end
    bool Put(int preset, int slot, int id);    // false: there is no such slot

    // Reads up to that many presets with that many slots.
    void Describe(RecordColumns& columns, int presets, int slots);

 private:
    std::map<int, std::vector<int>> idsOf{{1, std::vector<int>(newSlots)}};
    static constexpr int newSlots = 5;
};

}  // namespace lamp
