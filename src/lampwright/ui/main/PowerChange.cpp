/*
 * Reads the hero's combat power when the object is made and again in Show, and displays the new
 * value with the difference. The object must therefore exist before the stats change: 1000 before
 * and 1250 after shows 1250 and a gain of 250.
 */
#include "lampwright/ui/main/PowerChange.h"

#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Player.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

// Gives 0 while there is no buff manager.
static double Power() {
    const Ref<InGameBuffManager> hero = InGameBuffManager::Instance();
    return hero ? Charts().GetCombatPower(hero->CharacterStatus.Status.get()) : 0;
}

PowerChange::PowerChange() : before(Power()) {}

void PowerChange::Show() const {
    if (const auto actors = InGameCharacterManager::Instance(); actors && actors->Player)
        actors->Player->SetupStatus(false);
    const double after = Power();
    if (const auto interface = UIInGameManager::Instance())
        interface->ShowCombatPowerMsg(after, after - before);
}

}  // namespace lamp
