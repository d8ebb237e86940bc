#pragma once
#include <map>
#include <vector>

#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

// How much was gained of each thing, by its id.
using Gains = std::map<int, double>;

inline Gains Sum(const std::vector<CRewardDataBase>& rewards) {
    Gains sum;
    for (const CRewardDataBase& reward : rewards) sum[reward.itemData->Data_Id] += reward.Count;
    return sum;
}

}  // namespace lamp
