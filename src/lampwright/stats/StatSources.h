#pragma once
#include <string>
#include <vector>

#include "lampwright/stats/CharacterStatus.h"

namespace lamp {

struct AwakenedEntry;
struct CUserStatAwakenDetailData;

// So much of one stat. Its key tells it from what else the same source gives to that stat.
struct StatBonus {
    StatusType kind = StatusType::None;  // None: no bonus
    std::string key;
    double value = 0;

    StatBonus() = default;
    StatBonus(auto kind, std::string key, double value = 0)
        : kind(static_cast<StatusType>(kind)), key(std::move(key)), value(value) {}
};
using StatBonuses = std::vector<StatBonus>;

// The hero's stats by source, one for each kind of growth. After every operation his sheet is the sum of them
// all: a bonus set again replaces the one with its key, and the stats that it touches are summed anew.
class StatSources : public CharacterStatus {
 public:
#define SOURCE(name) CStatManagedData name;
#include "lampwright/stats/StatSources.inc"
#undef SOURCE

    void SetDefaultStatData(const StatusDefaultData& defaults);
    void ConvertStatDataToStatValue(StatusType kind);  // sums up one stat

 protected:
    void Set(CStatManagedData& source, const StatBonus& bonus);
    void Set(CStatManagedData& source, const StatBonuses& bonuses);
    void Remove(CStatManagedData& source, const StatBonus& bonus);
    void Remove(CStatManagedData& source, const StatBonuses& bonuses);
    // For a bonus whose stat was drawn anew.
    void Replace(CStatManagedData& source, StatusType previous, const StatBonus& bonus);
    void ReleaseAll(CStatManagedData& source);

    // Where the bonuses of something awakened go.
    struct Awakening {
        CStatManagedData &slots, &owned;
        std::string slotKey;           // the slot's number follows
        StatBonus forLevel, forGrade;  // the second once `slotCount` slots are of the best grade
        int slotCount;
    };
    void SetAwakening(const Awakening& awakening, const AwakenedEntry& entry, bool isEquipped);
    void ReplaceAwakenedSlot(const Awakening& awakening, const AwakenedEntry& entry, StatusType previous,
                             const CUserStatAwakenDetailData& slot, bool isEquipped);

 private:
    void SetGradeBonus(const Awakening& awakening, const AwakenedEntry& entry);
};

// The bonuses of lists that stand side by side in a row: stats, their values, and what each step adds.
StatBonuses ListedBonuses(const std::string& key, const std::vector<int>& kinds,
                          const std::vector<double>& values, const std::vector<double>& steps = {},
                          double stepCount = 0, int firstNumber = 0);
StatBonus SlotBonus(const std::string& key, const CUserStatAwakenDetailData& slot);
StatBonuses SlotBonuses(const std::string& key, const AwakenedEntry& entry);

}  // namespace lamp
