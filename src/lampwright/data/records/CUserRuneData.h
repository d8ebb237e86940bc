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

// The equipped runes, and how many were drawn. Nothing here queues a save.
class CUserRuneData : public UserRecord<CUserRuneData> {
 public:
    using Entry = std::shared_ptr<CUserRuneDetailData>;

    double SummonCount = 0;
    int ReceivedReward = 0;  // rewards taken for drawing so many
    SharedList<CUserRuneDetailData> RuneDataList;

    Entry GetUserRuneDetailData(int slot) const;
    Entry CreateRuneDetailData(const CRuneData& rune, int level, const std::vector<int>& statIds);

    using UserRecord::GetParam;
    ColumnBag GetParam(const Entry& rune);
    ColumnBag GetSummonCountParam() { return GetParam({"SummonCount"}); }
    ColumnBag GetReceivedRewardParam() { return GetParam({"ReceivedReward"}); }

 protected:
    void Describe(RecordColumns& columns) override;
};

}  // namespace lamp
