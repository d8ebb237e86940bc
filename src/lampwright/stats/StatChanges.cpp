#include "lampwright/stats/StatChanges.h"

#include "lampwright/stats/StatInputs.h"

namespace lamp {

void StatChanges::Created() {
    CharacterStatus.SetDefaultStatData(Charts().StatusDefaultData);
}

double StatChanges::CombatPower() const {
    return Charts().GetCombatPower(CharacterStatus.Status.get());
}

}  // namespace lamp
