#pragma once
#include "lampwright/ui/dungeon/DungeonTab.h"
#include "lampwright/ui/dungeon/UIDungeonPlace.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// A content without steps: whoever waits there never falls, and the best damage ever done decides what a
// sweep brings. Templates: like="DamageRaceTab".
class DamageRaceTab : public DungeonTab {
 public:
    Ref<UIDungeonPlace> place;
    Ref<Text> highRecordText, descText;
    std::vector<Ref<UIRewardItemCard>> uiRewardItemCards;

 protected:
    virtual double BestDamage() const = 0;
    virtual const CDungeonDataBase* TierOf(double damage) const = 0;  // 0: where every fight begins
    virtual int FoeId() const = 0;

    const CDungeonDataBase* StepToShow() const override { return TierOf(0); }
    void ShowStep() override;
    const CDungeonDataBase* StepToSweep() const override;
};

}  // namespace lamp
