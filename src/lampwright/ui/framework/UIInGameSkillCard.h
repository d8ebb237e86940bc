#pragma once
#include <memory>

#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

// A skill; an active one with its level and stars once it is owned.
class UIInGameSkillCard : public CardFace {
 public:
    using Entry = std::shared_ptr<const CUserSkillDetailData>;

    void Setup(const CSkillData* skill);
    void Setup(const CSkillData* skill, Entry userSkill);
    void SetLevelPanel();
    void SetAwakenPanel(bool isActive);

    const CSkillData* GetSkillData() const { return skillData; }
    const Entry& GetUserSkillDetailData() const { return userSkillDetailData; }

 private:
    bool IsActiveSkill() const;
    const CSkillData* skillData = nullptr;
    Entry userSkillDetailData;
};

}  // namespace lamp
