/*
 * Runs a fight whose result is the damage dealt before it ends. Prepare resets the count, health
 * changes add to it and refresh the gauge, and the death of hero or foe stops the battle, after
 * which the completed death leads to Win. Subclasses supply the foe, the best score and the tier
 * that a damage reaches.
 */
#include "lampwright/battle/modes/DamageRace.h"

#include <algorithm>

#include "lampwright/battle/Bosses.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

void DamageRace::Prepare() {
    totalDamageAmount = 0;
    prevTotalDamageAmount = BestDamage();
}

Vector2 DamageRace::HeroPlace() const {
    // The foe stands at x 0, so a range of 2 puts the hero at -1.9, a tenth inside his reach.
    return {0.1f - InGameCharacterManager::Instance()->Player->CharacterStatus->NormalAttackRange,
            FoeHeight()};
}

// The first run has nothing to be measured against: any damage fills the bar.
void DamageRace::ShowScore() {
    StageGauge()->SetInfoText(CGameUtils::ToCurrencyString(totalDamageAmount));
    if (prevTotalDamageAmount > 0)
        StageGauge()->SetHpBarPanel(totalDamageAmount, prevTotalDamageAmount);
    else
        StageGauge()->SetHpBarPanel(totalDamageAmount > 0 ? 1 : 0, 1);
}

Ref<MonsterBase> DamageRace::BringRival() {
    const Ref<MonsterBase> foe = Spawner::Instance()->SpawnMonster(Charts().GetMonsterData(FoeId()), 0, 0);
    if (foe) foe->SetPosition({0, FoeHeight(), 0});
    return foe;
}

void DamageRace::BringFoes() {
    constexpr float size = 6;
    if (const Ref<Giant> giant = BringRival().As<Giant>()) LookAt(giant->HeadTr, size);
}

void DamageRace::HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) {
    if (!character || character->CharacterType != CharacterType::Monster || changedHp > 0) return;
    // Losses arrive as negative numbers, so a change of -50 adds 50; healing was turned away
    // above.
    totalDamageAmount -= changedHp;
    ShowScore();
}

void DamageRace::HandleCharacterDeadEnter(Ref<CCharacterBase> character) {
    if (!character) return;
    if (character->CharacterType == CharacterType::Player ||
        character->CharacterType == CharacterType::Monster)
        StopBattle();
}

void DamageRace::HandleCharacterDeadComplete(Ref<CCharacterBase>) {
    Win();
}

void DamageRace::Win() {
    if (!EndOnce()) return;
    step = TierOf(totalDamageAmount);
    // Without a tier there is no reward to book, and the run goes straight back to the road.
    if (!step) return ReturnToRoad();
    ShowRewardsOnRoad(Book());
}

}  // namespace lamp
