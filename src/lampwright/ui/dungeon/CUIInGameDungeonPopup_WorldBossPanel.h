#pragma once
#include "lampwright/ui/dungeon/DamageRaceTab.h"

namespace lamp {

// The world's boss, whom everybody fights.
class CUIInGameDungeonPopup_WorldBossPanel : public DamageRaceTab {
 protected:
    double BestDamage() const override;
    const CDungeonDataBase* TierOf(double damage) const override;
    int FoeId() const override;
};

}  // namespace lamp
