/*
 * Contributions are kept by key in one list per stat. Setting or removing one through
 * CStatManagedData changes the list and then writes its whole total into Status, so that the
 * mirror takes no difference of its own. Keys are found by linear search; an empty one is ignored
 * on writing and reads as 0.
 */
#include "lampwright/core/CStatManagedData.h"

#include <algorithm>
#include <cmath>

namespace lamp {

void CStatListData::SetStat(const std::string& key, double value) {
    if (key.empty()) return;
    const auto found = std::ranges::find(StatDetailDataList, key, &CStatDetailData::key);
    if (found == StatDetailDataList.end()) {
        StatDetailDataList.push_back({key, value});
        TotalValue += value;
        return;
    }
    // Replacing 5 by 8 in a total of 12 adds 3 and gives 15; the old value has to be read before
    // it is overwritten.
    TotalValue += value - found->value;
    found->value = value;
}

void CStatListData::RemoveStat(const std::string& key) {
    const auto found = std::ranges::find(StatDetailDataList, key, &CStatDetailData::key);
    if (key.empty() || found == StatDetailDataList.end()) return;
    // Adding 0.1 and 0.2 and removing them in that order leaves about 3e-17, which is then taken
    // as 0.
    const double rest = TotalValue - found->value;
    // Sums of fractions leave a residue where nothing is left.
    TotalValue = std::abs(rest) < 1e-7 ? 0 : rest;
    StatDetailDataList.erase(found);
}

double CStatListData::GetValue(const std::string& key) const {
    const auto found = std::ranges::find(StatDetailDataList, key, &CStatDetailData::key);
    return key.empty() || found == StatDetailDataList.end() ? 0 : found->value;
}

// Needed after StatDetailDataList was changed directly, since SetStat and RemoveStat only adjust
// the total.
void CStatListData::Refresh() {
    TotalValue = 0;
    for (const CStatDetailData& detail : StatDetailDataList) TotalValue += detail.value;
}

void CStatListData::Release() {
    StatDetailDataList.clear();
    TotalValue = 0;
}

void CStatManagedData::SetStatDetailData(StatusType kind, const std::string& key, double value) {
    CStatListData& list = DicStatListDatas[kind];
    list.SetStat(key, value);
    Status.SetupStatusValue(kind, list.TotalValue);
}

void CStatManagedData::RemoveStatDetailData(StatusType kind, const std::string& key) {
    CStatListData* list = DicStatListDatas.Find(kind);
    // A stat without a list leaves the mirror untouched. A list that becomes empty stays, with a
    // total of 0.
    if (!list) return;
    list->RemoveStat(key);
    Status.SetupStatusValue(kind, list->TotalValue);
}

void CStatManagedData::Release(StatusType kind) {
    if (DicStatListDatas.Remove(kind)) Status.SetupStatusValue(kind, 0);
}

}  // namespace lamp
