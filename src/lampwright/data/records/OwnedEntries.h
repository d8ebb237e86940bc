#pragma once
#include <memory>
#include <string>
#include <vector>

#include "lampwright/data/records/RecordColumns.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

// What the player's records hold of each thing that he owns. Entries are shared: screens and the save queue
// keep them and see them change.

template <class Entry>
using SharedList = std::vector<std::shared_ptr<Entry>>;

template <class Entry>
std::shared_ptr<Entry> FindEntry(const SharedList<Entry>& list, int id) {
    for (const auto& entry : list)
        if (entry->Id == id) return entry;
    return nullptr;
}
// `row` is that of a chart, or none.
template <class Entry, class Row>
std::shared_ptr<Entry> FindEntry(const SharedList<Entry>& list, const Row* row) {
    return row ? FindEntry(list, row->Data_Id) : nullptr;
}
// Adds to what is owned, or makes an entry.
template <class Entry, class Row>
std::shared_ptr<Entry> AddToEntry(SharedList<Entry>& list, const Row* row, double count) {
    if (!row || row->Data_Id < 1) return nullptr;
    if (const auto owned = FindEntry(list, row)) {
        owned->Count += count;
        return owned;
    }
    return list.emplace_back(std::make_shared<Entry>(row->Data_Id, count));
}

struct CUserItemDetailData {
    std::string Key;  // of the column that holds it, for goods
    int Id = 0;
    double Count = 0;

    CUserItemDetailData() = default;
    CUserItemDetailData(int id, double count) : Id(id), Count(count) {}
    CUserItemDetailData(std::string key, int id, double count) : Key(std::move(key)), Id(id), Count(count) {}
    virtual ~CUserItemDetailData() = default;

    virtual void Describe(RecordColumns& columns) {
        columns.Write("Key", Key);
        COLUMNS(Id, Count)
    }
};

// One bonus that awakening has opened.
struct CUserStatAwakenDetailData {
    int SlotId = 0;  // from 1
    int StatId = 0;  // 0: none yet
    int Grade = 0;
    double StatValue = 0;
    bool IsLock = false;

    CUserStatAwakenDetailData() = default;
    CUserStatAwakenDetailData(int slotId, int grade, int statId, double statValue, bool isLock) {
        SetData(slotId, grade, statId, statValue, isLock);
    }
    void SetData(int slotId, int grade, int statId, double statValue, bool isLock) {
        SlotId = slotId;
        StatId = statId;
        Grade = grade;
        StatValue = statValue;
        IsLock = isLock;
    }

    void Describe(RecordColumns& columns) {
        COLUMNS(SlotId, StatId, Grade, StatValue)
        if (columns.IsReading()) IsLock = true;  // older cells do not say, and a roll must not be lost
        columns.IfPresent("IsLock", IsLock);
    }
};

// One bonus of an accessory.
struct CUserStatDetailData {
    GradeType Grade{};
    int Id = 0;
    double Value = 0;

    void Describe(RecordColumns& columns) { COLUMNS(Grade, Id, Value) }
};

// One accessory; two of a kind may differ.
struct CUserAccDetailData : CUserItemDetailData {
    int SubId = 0, Level = 0;
    bool Lock = false;
    SharedList<CUserStatDetailData> StatDataList;

    void Describe(RecordColumns& columns) override {
        CUserItemDetailData::Describe(columns);
        COLUMNS(SubId, Level, Lock, StatDataList)
    }
};

// How far a quest is.
struct CUserQuestDetailData {
    int Id = 0;  // 0: there is none
    double ProgressValue = 0;
    bool IsReceivedReward = false;

    CUserQuestDetailData() = default;
    CUserQuestDetailData(int id, double progress, bool isReceived)
        : Id(id), ProgressValue(progress), IsReceivedReward(isReceived) {}
    virtual ~CUserQuestDetailData() = default;

    virtual void Describe(RecordColumns& columns) { COLUMNS(Id, ProgressValue, IsReceivedReward) }
};

// A mission can be completed several times, and begins anew with its period.
struct CUserMissionDetailData : CUserQuestDetailData {
    int CompleteCount = 0;

    CUserMissionDetailData() = default;
    CUserMissionDetailData(int id, double progress, int completeCount, bool isReceived)
        : CUserQuestDetailData(id, progress, isReceived), CompleteCount(completeCount) {}

    void Describe(RecordColumns& columns) override {
        CUserQuestDetailData::Describe(columns);
        COLUMNS(CompleteCount)
    }
};

}  // namespace lamp
