#include "lampwright/ui/framework/UIInGameSkillCard.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"

namespace lamp {

DESCRIBE(UIInGameSkillCard, CardFace)

void UIInGameSkillCard::Setup(const CSkillData* _skillData) {
    if (_skillData) ShowThing(_skillData->Skill_Grade, _skillData->Icon);
    ShowPlain();
}

void UIInGameSkillCard::Setup(const CSkillData* _skillData, Entry _userSkillDetailData) {
    skillData = _skillData;
    userSkillDetailData = std::move(_userSkillDetailData);
    Setup(skillData);
    SetLevelPanel();
    SetAwakenPanel(userSkillDetailData && IsActiveSkill());
}

void UIInGameSkillCard::SetLevelPanel() {
    levelText->text.clear();
    if (!IsActiveSkill()) return;
    ShowLevel(userSkillDetailData ? userSkillDetailData->Level : 0,
              LevelCap(Charts().SkillLevelDataList, &CSkillLevelData::Skill_Awakening_Level,
                       &CSkillLevelData::Skill_Max_Level, Charts().SystemScriptableData.Skill_Max_Awakening));
}

void UIInGameSkillCard::SetAwakenPanel(bool bActive) {
    if (bActive)
        ShowStars(userSkillDetailData ? userSkillDetailData->AwakenLevel : 0);
    else
        HideStars();
}

}  // namespace lamp
