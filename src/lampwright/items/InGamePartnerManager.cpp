#include "lampwright/items/InGamePartnerManager.h"

#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"

namespace lamp {

DESCRIBE(InGamePartnerManager, Component)

std::shared_ptr<CInGamePartnerData> InGamePartnerManager::GetHaveInGamePartnerData(
    const CPartnerData* partner) const {
    const auto owned = Records().UserPartnerData->GetUserPartnerDetailData(partner);
    return owned ? std::make_shared<CInGamePartnerData>(partner, owned) : nullptr;
}

void InGamePartnerManager::AddPartners(std::span<const CRewardDataBase> rewards) {
    CUserPartnerData& record = *Records().UserPartnerData;
    for (const CRewardDataBase& reward : rewards)
        if (record.AddPartnerData(reward.partnerData, reward.Count))
            Records().AddSaveUserData(record, record.GetPartnerDataParam(reward.partnerData));
}

}  // namespace lamp
