#pragma once
#include "lampwright/ui/dungeon/DamageRaceTab.h"

namespace lamp {

// The giant that carries the dark globe.
class CUIInGameDungeonPopup_AtlasPanel : public DamageRaceTab {
 protected:
    double BestDamage() const override;
    const CDungeonDataBase* TierOf(double damage) const override;
    int FoeId() const override;
    void TellQuests(double) const override {}  // only fights count
};

}  // namespace lamp
