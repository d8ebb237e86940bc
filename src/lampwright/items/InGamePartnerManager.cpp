#include "lampwright/items/InGamePartnerManager.h"

#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"

namespace lamp {

DESCRIBE(InGamePartnerManager, Component)

void InGamePartnerManager::AddPartners(std::span<const CRewardDataBase> rewards) {
    CUserPartnerData& record = *Records().UserPartnerData;
    for (const CRewardDataBase& reward : rewards)
        if (record.AddPartnerData(reward.partnerData, reward.Count))
            Records().AddSaveUserData(record, record.GetPartnerDataParam(reward.partnerData));
}

}  // namespace lamp
