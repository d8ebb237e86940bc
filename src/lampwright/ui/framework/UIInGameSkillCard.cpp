/*
 * Fills a card from a skill's row and, if the player owns it, from his entry. The longer Setup
 * stores both first, because the level and star steps read them back; the short one draws only the
 * picture and stores nothing.
 */
#include "lampwright/ui/framework/UIInGameSkillCard.h"

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"

namespace lamp {

DESCRIBE(UIInGameSkillCard, CardFace)

bool UIInGameSkillCard::IsActiveSkill() const {
    return skillData && skillData->Skill_Type == SkillType::Active;
}

void UIInGameSkillCard::Setup(const CSkillData* skill) {
    if (skill) ShowThing(skill->Skill_Grade, skill->Icon);
    ShowPlain();
}

void UIInGameSkillCard::Setup(const CSkillData* skill, Entry userSkill) {
    skillData = skill;
    userSkillDetailData = std::move(userSkill);
    Setup(skillData);
    SetLevelPanel();
    SetAwakenPanel(userSkillDetailData && IsActiveSkill());
}

// The old text is cleared first, so a card reused for a skill that is not active shows no level.
// An active skill without an entry shows level 0.
void UIInGameSkillCard::SetLevelPanel() {
    levelText->text.clear();
    if (!IsActiveSkill()) return;
    ShowLevel(userSkillDetailData ? userSkillDetailData->Level : 0,
              LevelCap(SkillLevelDataList(), &CSkillLevelData::Skill_Awakening_Level,
                       &CSkillLevelData::Skill_Max_Level, Tunables().Skill_Max_Awakening));
}

// Without an entry, true would show 0 stars; Setup passes false in that case and hides them.
void UIInGameSkillCard::SetAwakenPanel(bool isActive) {
    if (isActive)
        ShowStars(userSkillDetailData ? userSkillDetailData->AwakenLevel : 0);
    else
        HideStars();
}

}  // namespace lamp
