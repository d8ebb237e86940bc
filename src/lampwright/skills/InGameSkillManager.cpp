#include "lampwright/skills/InGameSkillManager.h"

#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSkillData.h"

namespace lamp {

DESCRIBE(InGameSkillManager, Component)

void InGameSkillManager::SummonSkills(std::span<const CRewardDataBase> rewards) {
    CUserSkillData& record = *Records().UserSkillData;
    for (const CRewardDataBase& reward : rewards)
        if (record.AddUserSkillDetailData(reward.skillData, reward.Count))
            Records().AddSaveUserData(record, record.GetParam(reward.skillData));
}

}  // namespace lamp
