#pragma once
#include <map>
#include <string>

#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

// The slots that one kind of awakening has opened: a set of bonuses for each preset, numbered from 1. A set
// appears with its first slot.
class AwakenPresets {
 public:
    using Slot = std::shared_ptr<CUserStatAwakenDetailData>;
    using Slots = SharedList<CUserStatAwakenDetailData>;
    struct OpenSlot {
        int id;
        GradeType grade;  // of the bonus that it starts with
    };

    explicit AwakenPresets(std::string column) : column(std::move(column)) {}

    const Slots* Find(int preset) const;  // none for a preset without slots
    Slot Find(int preset, int slotId) const;
    Slot Add(int preset, int slotId, int grade, int statId, double value, bool isLock);

    // The first preset's columns have no number: it was once the only one.
    std::string ColumnPrefix(int preset) const { return column + (preset == 1 ? "" : ToText(preset)) + "_"; }
    std::string Column(int preset, int slotId) const { return ColumnPrefix(preset) + ToText(slotId); }

    void Write(RecordColumns& columns) const;
    // Fills every preset; a slot that is not stored, or has no bonus, gets the default one of its grade.
    void Read(RecordColumns& columns, const std::vector<OpenSlot>& openSlots);

 private:
    std::string column;
    std::map<int, Slots> presets;
};

}  // namespace lamp
