#pragma once
#include "lampwright/battle/modes/DamageRace.h"

namespace lamp {

// The world's boss, against whom all players measure themselves on a board.
class InGameContentsWorldBossManager : public DamageRace {
 public:
    InGameContentsWorldBossManager()
        : DamageRace({.music = BGMType::Dungeon_WorldBoss, .logsSkipCount = true}) {}

 protected:
    const CDungeonDataBase* TierOf(double damage) const override;
    double BestDamage() const override;
    int FoeId() const override;
    float FoeHeight() const override { return 3; }
    float TimeLimit() const override;
    double Level() const override { return totalDamageAmount; }
    void KeepProgress() override {}
    void HandleBooked() override;
};

}  // namespace lamp
