#include "lampwright/stats/StatChanges.h"

#include "lampwright/core/CGameManager.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

void StatChanges::Created() {
    CharacterStatus.SetDefaultStatData(CGameManager::Instance()->DataManager()->StatusDefaultData);
}

double StatChanges::CombatPower() const {
    return CGameManager::Instance()->DataManager()->GetCombatPower(CharacterStatus.Status.get());
}

}  // namespace lamp
