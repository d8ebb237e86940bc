#pragma once
#include <string>
#include <vector>

#include "engine/base/SlotMap.h"
#include "lampwright/core/Status.h"

namespace lamp {

// One contribution to a stat, known by its key.
struct CStatDetailData {
    std::string key;
    double value = 0;
};

// The contributions to one stat from one source, with their running total. The total is kept by difference,
// so that one contribution is replaced without summing up the others.
class CStatListData {
 public:
    std::vector<CStatDetailData> StatDetailDataList;
    double TotalValue = 0;

    void SetStat(const std::string& key, double value);
    void RemoveStat(const std::string& key);
    double GetValue(const std::string& key) const;
    void Refresh();
    void Release();
};

// All that one kind of growth gives the hero: a list for each stat, and a sheet that mirrors their totals.
class CStatManagedData {
 public:
    lamp::Status Status;
    SlotMap<StatusType, CStatListData> DicStatListDatas;

    void SetStatDetailData(StatusType kind, const std::string& key, double value);
    void RemoveStatDetailData(StatusType kind, const std::string& key);
    const CStatListData* GetStatListData(StatusType kind) const { return DicStatListDatas.Find(kind); }
    double GetValue(StatusType kind) const { return GetValue(GetStatListData(kind)); }
    static double GetValue(const CStatListData* list) { return list ? list->TotalValue : 0; }
    void Release(StatusType kind);
    void Release() { DicStatListDatas.Clear(); }  // the mirror keeps its values
};

}  // namespace lamp
