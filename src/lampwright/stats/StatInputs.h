#pragma once
#include "lampwright/core/CGameManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

// What the hero's stats are made of: the charts and the player's records. For the sources in this folder.

inline const CDataManager& Charts() {
    return *CGameManager::Instance()->DataManager();
}
inline const SystemScriptableData& Tunables() {
    return Charts().SystemScriptableData;
}
inline CUserManager& Users() {
    return *CGameManager::Instance()->UserManager();
}

}  // namespace lamp
