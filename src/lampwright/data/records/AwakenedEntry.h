#pragma once
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CStatData;

// The part of a weapon, an armour, a skill or a partner that awakening opens: a slot a level, each with one
// bonus. Nothing here queues a save.
struct AwakenedEntry {
    using Slot = std::shared_ptr<CUserStatAwakenDetailData>;

    int Level = 0, AwakenLevel = 0;
    SharedList<CUserStatAwakenDetailData> AwakenDataList;  // in the order in which they were opened

    Slot GetStatAwakenDetailData(int slotId) const;
    Slot AddStatAwakenDetailData(int slotId, int grade, int statId, double statValue, bool isLock);
    // A slot that is not there yet is opened, and not locked.
    void SetAwakenDetailData(int slotId, GradeType grade, const CStatData& stat, double value, bool isLock);

    // Slots below the awakening level are never without a bonus: they get the default one of the thing's
    // grade.
    void FillSlots(GradeType grade, int slots);

 protected:
    void DescribeAwakening(RecordColumns& columns);
};

// Equipment: weapons, armour, wings, suits, auras and costumes.
struct CUserEquipItemDetailData : CUserItemDetailData, AwakenedEntry {
    CUserEquipItemDetailData() = default;
    CUserEquipItemDetailData(int id, double count, int level = 0, int awakenLevel = 0)
        : CUserItemDetailData(id, count) {
        Level = level;
        AwakenLevel = awakenLevel;
    }
    void Describe(RecordColumns& columns) override {
        CUserItemDetailData::Describe(columns);
        DescribeAwakening(columns);
    }
};

// Skills and partners.
struct CollectedEntry : AwakenedEntry {
    int Id = 0;
    double Count = 0;

    CollectedEntry() = default;
    CollectedEntry(int id, double count, int level = 0, int awakenLevel = 0) : Id(id), Count(count) {
        Level = level;
        AwakenLevel = awakenLevel;
    }
    void Describe(RecordColumns& columns) {
        COLUMNS(Id, Count)
        DescribeAwakening(columns);
    }
};
struct CUserSkillDetailData : CollectedEntry {
    using CollectedEntry::CollectedEntry;
};
struct CUserPartnerDetailData : CollectedEntry {
    using CollectedEntry::CollectedEntry;
};

}  // namespace lamp
