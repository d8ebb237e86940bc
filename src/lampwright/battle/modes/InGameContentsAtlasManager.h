#pragma once
#include "lampwright/battle/modes/DamageRace.h"

namespace lamp {

// The giant that carries the dark globe. Only the player's own best is kept.
class InGameContentsAtlasManager : public DamageRace {
 public:
    InGameContentsAtlasManager() : DamageRace({.music = BGMType::Dungeon_Wave, .logsSkipCount = true}) {}

 protected:
    const CDungeonDataBase* TierOf(double damage) const override;
    double BestDamage() const override;
    int FoeId() const override;
    float FoeHeight() const override { return -3; }
    float TimeLimit() const override;
    double Level() const override { return 0; }
    void KeepProgress() override;
};

}  // namespace lamp
