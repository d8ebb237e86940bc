#pragma once
#include <vector>

#include "lampwright/data/charts/Rows.h"

namespace lamp {

// Things with a count, as rewards, drops and costs pass them on. The rows belong to the charts.

struct CDropItemData {
    const CItemDataBase* ItemData = nullptr;
    double Count = 0;
};

struct CDropSkillData {
    const CSkillData* SkillData = nullptr;
    double Count = 0;
};

// One item, one skill or one partner.
struct CRewardDataBase {
    const CItemDataBase* itemData = nullptr;
    const CSkillData* skillData = nullptr;
    const CPartnerData* partnerData = nullptr;
    double Count = 0;

    CRewardDataBase() = default;
    CRewardDataBase(const CItemDataBase* item, double count) : itemData(item), Count(count) {}
    CRewardDataBase(const CSkillData* skill, double count) : skillData(skill), Count(count) {}
    CRewardDataBase(const CPartnerData* partner, double count) : partnerData(partner), Count(count) {}
    CRewardDataBase(const CDropItemData& drop) : CRewardDataBase(drop.ItemData, drop.Count) {}

    bool IsNothing() const { return !itemData && !skillData && !partnerData; }
    bool IsSameThing(const CRewardDataBase& other) const;
};

// These lists hold one entry for each thing, in the order in which the things first came. Nothing, such as an
// item that no chart knows, is left out.
using Drops = std::vector<CDropItemData>;
using SkillDrops = std::vector<CDropSkillData>;
using Rewards = std::vector<CRewardDataBase>;
void AddTo(Drops& list, const CItemDataBase* item, double count);
void AddTo(SkillDrops& list, const CSkillData* skill, double count);
void AddTo(Rewards& list, const CRewardDataBase& reward);

// What one summon has brought.
struct CSummonRewardData {
    Rewards RewardDatas;

    template <class Row>
    void AddRewardData(const Row* row, double count) {
        AddTo(RewardDatas, CRewardDataBase(row, count));
    }
};

}  // namespace lamp
