#include "lampwright/skills/InGameSkillManager.h"

#include "lampwright/core/CGameManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSkillData.h"

namespace lamp {

DESCRIBE(InGameSkillManager, Component)

void InGameSkillManager::SummonSkills(std::span<const CRewardDataBase> rewards) {
    const auto users = CGameManager::Instance()->UserManager();
    CUserSkillData& record = *users->UserSkillData;
    for (const CRewardDataBase& reward : rewards)
        if (record.AddUserSkillDetailData(reward.skillData, reward.Count))
            users->AddSaveUserData(record, record.GetParam(reward.skillData));
}

}  // namespace lamp
