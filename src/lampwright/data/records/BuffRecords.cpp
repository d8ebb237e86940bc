#include "lampwright/data/records/BuffRecords.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "lampwright/core/CGameManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

static constexpr int64_t longest = 36'000;

static int64_t Now() {
    return CGameManager::Instance()->TimeManager()->GetCurrentTimeStamp();
}

float BuffEntry::RemainTime() const {
    return static_cast<float>(std::max<int64_t>(EndTimestamp - Now(), 0));
}

void BuffEntry::Extend(float seconds) {
    const int64_t now = Now();
    EndTimestamp = std::min(std::max(now, EndTimestamp) + ToInt64(seconds), now + longest);
}

static std::shared_ptr<BuffEntry> EntryOf(SharedList<BuffEntry>& list, int id) {
    const auto known = FindEntry(list, id);
    return known ? known : list.emplace_back(std::make_shared<BuffEntry>(BuffEntry{id}));
}

// Every row of the chart has an entry, stored or not.
template <class Row>
static void DescribeEnds(RecordColumns& columns, const std::string& prefix,
                         const std::vector<const Row*>& chart, int Row::*id, SharedList<BuffEntry>& list) {
    if (columns.IsReading()) {
        list.clear();
        for (const Row* row : RecordColumns::Walked(chart)) EntryOf(list, row->*id);
    }
    for (const auto& entry : list) columns.Value(prefix + ToText(entry->Id), entry->EndTimestamp);
}

CUserAdBuffData::Entry CUserAdBuffData::CreateAdBuffDetailData(const CAdBuffData* row) {
    return row ? EntryOf(AdBuffDataList, row->Adbuff_Id) : nullptr;
}

void CUserAdBuffData::Describe(RecordColumns& columns) {
    DescribeEnds(columns, "AdBuff_", Charts().AdBuffDataList, &CAdBuffData::Adbuff_Id, AdBuffDataList);
    COLUMNS(FreeAdGold, FreeAdExp, FreeAdDash)
}

CUserWalkBuffData::Entry CUserWalkBuffData::CreateWalkBuffDetailData(const CTakeWalkData* row) {
    return row ? EntryOf(WalkBuffDataList, row->TakeWalk_Id) : nullptr;
}

void CUserWalkBuffData::Describe(RecordColumns& columns) {
    DescribeEnds(columns, "WalkBuff_", Charts().TakeWalkDataList, &CTakeWalkData::TakeWalk_Id,
                 WalkBuffDataList);
    COLUMNS(TakeWalkStatValue)
}

}  // namespace lamp
