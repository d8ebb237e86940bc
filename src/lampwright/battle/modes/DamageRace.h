#pragma once
#include "lampwright/battle/modes/TimedContent.h"

namespace lamp {

// A foe that never falls: what counts is the damage until the time is up. It picks the reward, and every run
// to the end is paid.
class DamageRace : public TimedContent {
 public:
    explicit DamageRace(ContentTraits traits) : TimedContent(traits) {}

    void HandleCharacterDeadEnter(Ref<CCharacterBase> character) override;
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 protected:
    double totalDamageAmount = 0;
    double prevTotalDamageAmount = 0;  // the player's best, against which the gauge measures

    virtual const CDungeonDataBase* TierOf(double damage) const = 0;
    virtual double BestDamage() const = 0;
    virtual int FoeId() const = 0;
    virtual float FoeHeight() const = 0;  // on the map's middle line

    const CDungeonDataBase* FindStep() override { return TierOf(0); }
    void Prepare() override;
    Vector2 HeroPlace() const override;  // the foe just within reach
    std::string BannerText() const override { return ""; }
    void ShowScore() override;
    void BringFoes() override;
    void Win() override;

    Ref<MonsterBase> BringRival();
};

}  // namespace lamp
