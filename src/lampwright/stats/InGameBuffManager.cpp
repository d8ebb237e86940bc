#include "lampwright/stats/InGameBuffManager.h"

#include "lampwright/core/CGameManager.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

DESCRIBE(InGameBuffManager, Component)

void InGameBuffManager::Created() {
    instance = this;
    CharacterStatus.Status.SetDefaultStatData(CGameManager::Instance()->DataManager()->StatusDefaultData);
}

}  // namespace lamp
