#include "lampwright/items/InGamePartnerManager.h"

#include "lampwright/core/CGameManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"

namespace lamp {

DESCRIBE(InGamePartnerManager, Component)

void InGamePartnerManager::AddPartners(std::span<const CRewardDataBase> rewards) {
    const auto users = CGameManager::Instance()->UserManager();
    CUserPartnerData& record = *users->UserPartnerData;
    for (const CRewardDataBase& reward : rewards)
        if (record.AddPartnerData(reward.partnerData, reward.Count))
            users->AddSaveUserData(record, record.GetPartnerDataParam(reward.partnerData));
}

}  // namespace lamp
