/*
 * Refreshes the skeleton and aura of the fighting hero, and does nothing while there is no
 * character manager or player.
 */
#include "lampwright/ui/equipment/HeroClothes.h"

#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Player.h"

namespace lamp {

void DressFightingHero() {
    const auto actors = InGameCharacterManager::Instance();
    if (!actors || !actors->Player) return;
    actors->Player->SetupCharacterSkeleton();
    actors->Player->SetupAura();
}

}  // namespace lamp
