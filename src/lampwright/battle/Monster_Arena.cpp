/*
 * Fits a recorded player into the frame of a monster: looks and stats come from two records, while
 * Fighter states replace the monster's way of idling, moving and attacking. Setup has to bring the
 * records before the figure appears.
 */
#include "lampwright/battle/Monster_Arena.h"

#include "lampwright/battle/FighterStates.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/items/HeroLook.h"

namespace lamp {

DESCRIBE(Monster_Arena, MonsterBase, cAttackRange, WeaponAuraSA)

constexpr double rivalStrength = 1.5;

void Monster_Arena::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    // After the base, so that these take the place of its states; Dead stays the monster's.
    Install<Fighter_Idle>(State::Idle, *this);
    Install<Fighter_Move>(State::Move, *this);
    Install<Fighter_Attack>(State::Attack, *this);
    cAttackRange->Setup(this);
}

void Monster_Arena::Setup(const std::shared_ptr<CUserProfileData>& profile,
                          const std::shared_ptr<CUserStatData>& stats) {
    Init();
    // SetupStatus reads the stats without a test, so they are stored before Appear.
    userProfileData = profile;
    userStatData = stats;
    Appear();
}

void Monster_Arena::SetupStatus(bool) {
    userStatData->DrawStatus(*CharacterStatus, rivalStrength);
}

void Monster_Arena::SetupCharacterSkeleton() {
    if (!userProfileData) return;
    DressHero(*SA, *userProfileData);
    ShowWeaponAura(*WeaponAuraSA, *userProfileData);
}

void Monster_Arena::UpdateFigureSortingOrder() {
    MonsterBase::UpdateFigureSortingOrder();
    WeaponAuraSA->order = SA->order + 1;
}

void Monster_Arena::FindOpponent() {
    Target = InGameCharacterManager::Instance()->Player;
    if (Target && !Target->IsDead()) Face(Target->Position());
}

void Monster_Arena::Strike() {
    // Raised only for the length of the call, so whoever hears of the health change can ask
    // IsStriking.
    isStriking = true;
    if (Target) Target->FakeTakeDamage({.amount = CharacterStatus->TotalDamage()}, *this);
    isStriking = false;
}

}  // namespace lamp
