/*
 * Loads the default stats when the component is created, and has the charts rate the current
 * status as combat power.
 */
#include "lampwright/stats/StatChanges.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ChartLookups.h"

namespace lamp {

void StatChanges::Created() {
    CharacterStatus.SetDefaultStatData(DefaultStats());
}

double StatChanges::CombatPower() const {
    return Charts().GetCombatPower(CharacterStatus.Status.get());
}

}  // namespace lamp
