/*
 * Adds drops and rewards to lists in which each thing stands once: a known thing gets its count
 * raised, a new one is appended. Things are compared by Data_Id, not by address.
 */
#include "lampwright/data/charts/Rewards.h"

#include <algorithm>

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"

namespace lamp {

template <class Drop, class Row>
static void AddDrop(std::vector<Drop>& list, const Row* Drop::*rowOf, const Row* row, double count) {
    // Keeps entries without a row out, since the search below reads Data_Id through the pointer of
    // every entry.
    if (!row) return;
    const auto known = std::ranges::find_if(
        list, [&](const Drop& entry) { return (entry.*rowOf)->Data_Id == row->Data_Id; });
    if (known == list.end())
        list.push_back({row, count});
    else
        known->Count += count;
}

void AddTo(std::vector<CDropItemData>& list, const CItemDataBase* item, double count) {
    AddDrop(list, &CDropItemData::ItemData, item, count);
}

void AddTo(std::vector<CDropSkillData>& list, const CSkillData* skill, double count) {
    AddDrop(list, &CDropSkillData::SkillData, skill, count);
}

// Two missing rows count as equal, a missing and a present one do not. So a reward of item 5 alone
// differs from one of item 5 with a skill.
static bool IsSameRow(const CChartDataBase* one, const CChartDataBase* other) {
    return one && other ? one->Data_Id == other->Data_Id : one == other;
}

bool CRewardDataBase::IsSameThing(const CRewardDataBase& other) const {
    return IsSameRow(itemData, other.itemData) && IsSameRow(skillData, other.skillData) &&
           IsSameRow(partnerData, other.partnerData);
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
