#pragma once
#include <vector>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

struct CRuneData;

// The rune in one slot.
struct CUserRuneDetailData {
    int SlotNum = 0;  // from 1
    int Color = 0, Level = 0;
    std::vector<int> StatIds;
};
Json ToCell(const CUserRuneDetailData& rune);  // a list: colour, level, then the stats
void FromCell(const Json& cell, CUserRuneDetailData& rune);

// One that was found and paid for, until the player has set it or left it. Without a slot there is none.
struct CUserNewRuneData : CUserRuneDetailData {
    void Describe(RecordColumns& columns) { COLUMNS(SlotNum, Color, Level, StatIds) }
};

// The equipped runes, one that waits to be answered, and how many were drawn. Nothing here queues a save.
class CUserRuneData : public UserRecord<CUserRuneData> {
 public:
    using Entry = std::shared_ptr<CUserRuneDetailData>;

    double SummonCount = 0;
    int ReceivedReward = 0;  // rewards taken for drawing so many
    SharedList<CUserRuneDetailData> RuneDataList;
    CUserNewRuneData NewRune;

    Entry GetUserRuneDetailData(int slot) const;
    Entry CreateRuneDetailData(const CRuneData& rune, int level, const std::vector<int>& statIds);

    using UserRecord::GetParam;
    ColumnBag GetParam(const Entry& rune);
    ColumnBag GetSummonCountParam() { return GetParam({"SummonCount"}); }
    ColumnBag GetNewRuneParam() { return GetParam({"NewRune"}); }
    ColumnBag GetReceivedRewardParam() { return GetParam({"ReceivedReward"}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserRuneData>& UserRuneData();

}  // namespace lamp
