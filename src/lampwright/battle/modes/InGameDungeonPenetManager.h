#pragma once
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

// The gate: a whole host stands before it in rows. The first victory over a step raises a stat of the hero,
// later ones pay goods.
class InGameDungeonPenetManager : public ContentOf<CDungeonPenetData> {
 public:
    InGameDungeonPenetManager() : ContentOf({.music = BGMType::Dungeon_Arena}) {}

 protected:
    void Prepare() override;
    Vector2 HeroPlace() const override { return ContentOf::HeroPlace() - Vector2(8, 0); }
    void BringFoes() override;
    void HandleBooked() override;
    void ShowClear(const Drops& drops) override { OpenResult(step, true, drops, risenStat); }

 private:
    std::string risenStat;  // what the last victory has done for him, if it was a first one
};

}  // namespace lamp
