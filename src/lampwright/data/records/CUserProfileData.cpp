#include "lampwright/data/records/CUserProfileData.h"

#include "lampwright/core/CGameManager.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

int CUserProfileData::AddLevel(int addLevel) {
    const auto& levels = CGameManager::Instance()->DataManager()->CharLevelDataList;
    if (!levels.empty() && Level >= levels.back()->Level_Id) return Level;
    Level += addLevel;
    OnAddLevel.Raise(addLevel);
    return Level;
}

int CUserProfileData::GetCharGradeLevel(int charGradeId) const {
    const auto found = CharGradeLevels.find(charGradeId);
    return found == CharGradeLevels.end() ? -1 : found->second;
}

int CUserProfileData::SetCharGradeLevel(int charGradeId, int level) {
    const auto found = CharGradeLevels.find(charGradeId);
    if (found == CharGradeLevels.end()) return -1;
    found->second = level;
    OnChangeCharGradeId.Raise(charGradeId, level);
    return level;
}

}  // namespace lamp
