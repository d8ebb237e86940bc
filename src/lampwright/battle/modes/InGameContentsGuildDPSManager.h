#pragma once
#include "lampwright/battle/modes/DamageRace.h"

namespace lamp {

class Monster_GuildDPS_Dungeon;
struct CPersonalDPSData;

// The guild's contest: the damage to the Colossus climbs steps, each worth a score, until the time is up or
// the last one is passed.
class InGameContentsGuildDPSManager : public DamageRace {
 public:
    InGameContentsGuildDPSManager() : DamageRace({.music = BGMType::Dungeon_WorldBoss}) {}

    int Score() const;

    void Setup() override;
    void PauseBattle() override;
    void HandleCharacterDeadEnter(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 protected:
    const CDungeonDataBase* TierOf(double) const override;
    double BestDamage() const override { return 0; }
    int FoeId() const override;
    float FoeHeight() const override { return 0; }
    Vector2 HeroPlace() const override { return DamageRace::HeroPlace() + Vector2(0, -1); }
    void Prepare() override;
    void ShowScore() override;
    void BringFoes() override;
    void Win() override;

 private:
    void Climb();

    const CPersonalDPSData* prevPersonalDPSData = nullptr;  // the step that is passed
    const CPersonalDPSData* nextPersonalDPSData = nullptr;  // the one being climbed
    Ref<Monster_GuildDPS_Dungeon> colossus;
    bool hasPassedAll = false;
};

}  // namespace lamp
