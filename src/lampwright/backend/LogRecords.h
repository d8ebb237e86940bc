/*
 * Plain records that hold the ids, counts and levels of a player's actions for the server logs.
 * Each one hands its fields to RecordColumns through its own Describe, so a field that is added to
 * a struct but not to its COLUMNS list is not described. Numbers begin at 0 and lists begin empty.
 */
#pragma once
#include <vector>

#include "lampwright/data/records/RecordColumns.h"

namespace lamp {

// What server logs keep of actions that come many at a time: one record for each thing, until a screen saves.

struct CCombineLogData {
    int CombineItemId = 0, CombineCount = 0, GainItemId = 0, GainCount = 0;

    void Describe(RecordColumns& columns) { COLUMNS(CombineItemId, CombineCount, GainItemId, GainCount) }
};

struct CAwakeningLogData {
    int AwakeningItemId = 0, UsedItemCount = 0, AwakeningLevel = 0;

    void Describe(RecordColumns& columns) { COLUMNS(AwakeningItemId, UsedItemCount, AwakeningLevel) }
};

struct CEnhanceLogData {
    int DataId = 0, UsedGoods = 0, StartLevel = 0, EndLevel = 0;

    void Describe(RecordColumns& columns) { COLUMNS(DataId, UsedGoods, StartLevel, EndLevel) }
};
using CGogoEnhanceLogData = CEnhanceLogData;

struct CWingEnhanceLogData {
    int WingId = 0, UsedGoods = 0, StartLevel = 0, EndLevel = 0;

    void Describe(RecordColumns& columns) { COLUMNS(WingId, UsedGoods, StartLevel, EndLevel) }
};

struct CEnhanceAccLogData {
    // DataId alone does not tell these records apart: SubId goes with it.
    int DataId = 0, SubId = 0, UsedGoods = 0, StartLevel = 0, EndLevel = 0;

    void Describe(RecordColumns& columns) { COLUMNS(DataId, SubId, UsedGoods, StartLevel, EndLevel) }
};

struct CAwakeningBellEnhanceLogData {
    int DataId = 0, UsedGoods = 0;
    // The levels are fractions here, unlike the whole levels of the other enhance records.
    float StartLevel = 0, EndLevel = 0;

    void Describe(RecordColumns& columns) { COLUMNS(DataId, UsedGoods, StartLevel, EndLevel) }
};

struct CPartnerCombineLogData {
    // One record holds whole lists, where CCombineLogData holds a single id and count for each
    // side.
    std::vector<int> CombineItemIds, CombineCounts, GainItemIds, GainCounts;

    void Describe(RecordColumns& columns) { COLUMNS(CombineItemIds, CombineCounts, GainItemIds, GainCounts) }
};

}  // namespace lamp
