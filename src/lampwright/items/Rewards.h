#pragma once
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"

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
};

}  // namespace lamp
