#pragma once
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

// What the hero's stats are made of: the charts and the player's records. For the sources in this folder.

inline const SystemScriptableData& Tunables() {
    return Charts().SystemScriptableData;
}

}  // namespace lamp
