#include "lampwright/data/charts/Rewards.h"

#include <algorithm>

namespace lamp {

void AddTo(std::vector<CDropItemData>& list, const CItemDataBase* item, double count) {
    if (!item) return;
    const auto known = std::ranges::find_if(
        list, [&](const CDropItemData& entry) { return entry.ItemData->Data_Id == item->Data_Id; });
    if (known == list.end())
        list.push_back({item, count});
    else
        known->Count += count;
}

void AddTo(std::vector<CRewardDataBase>& list, const CRewardDataBase& reward) {
    if (reward.IsNothing()) return;
    const auto known =
        std::ranges::find_if(list, [&](const CRewardDataBase& entry) { return entry.IsSameThing(reward); });
    if (known == list.end())
        list.push_back(reward);
    else
        known->Count += reward.Count;
}

}  // namespace lamp
