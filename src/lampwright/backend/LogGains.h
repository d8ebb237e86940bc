#pragma once
#include <map>

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/charts/SkillRows.h"

namespace lamp {

// What server logs say of goods and rewards: counts by the id of the item, the skill or the partner. What has
// no row is left out.

using LogCounts = std::map<int, double>;

inline int IdOf(const CChartDataBase* row) {
    return row ? row->Data_Id : 0;
}
inline int IdOf(const CDropItemData& drop) {
    return IdOf(drop.ItemData);
}
inline int IdOf(const CDropSkillData& drop) {
    return IdOf(drop.SkillData);
}
inline int IdOf(const CRewardDataBase& reward) {
    if (reward.itemData) return IdOf(reward.itemData);
    return reward.skillData ? IdOf(reward.skillData) : IdOf(reward.partnerData);
}

template <class... Lists>
LogCounts Gained(const Lists&... lists) {
    LogCounts counts;
    const auto add = [&](const auto& list) {
        for (const auto& each : list)
            if (const int id = IdOf(each)) counts[id] += each.Count;
    };
    (add(lists), ...);
    return counts;
}

LogCounts AllGoods();                          // of the player
double GoodsCount(const CItemDataBase* item);  // 0 for what is no goods

}  // namespace lamp
