/*
 * Lets an ally fight from stored records. Setup calls Init, keeps both records and only then calls
 * Appear, because the status and the clothes are read straight from the records and need them to
 * be there. Recovery runs apart in a routine of its own, and a dead member neither recovers nor
 * calls KeepApart.
 */
#include "lampwright/battle/Character_GuildMember.h"

#include "lampwright/battle/FighterStates.h"
#include "lampwright/data/records/CUserStatData.h"

namespace lamp {

DESCRIBE(Character_GuildMember, Ally)

void Character_GuildMember::Init() {
    if (isInitialized) return;
    Install<Fighter_Idle>(State::Idle, *this);
    Install<Fighter_Move>(State::Move, *this);
    Install<Fighter_Attack>(State::Attack, *this);
    Install<Fighter_Dead>(State::Dead, *this);
    CharacterType = lamp::CharacterType::GuildMember;
    cAttackRange->Setup(this);
    CCharacterBase::Init();
}

void Character_GuildMember::Setup(const std::shared_ptr<CUserProfileData>& profile,
                                  const std::shared_ptr<CUserStatData>& stats) {
    Init();
    userProfileData = profile;
    userStatData = stats;
    Appear();
}

void Character_GuildMember::SetupStatus(bool refills) {
    userStatData->DrawStatus(*CharacterStatus);
    if (!refills) return;
    SetCurHp(CharacterStatus->TotalHp());
    SetCurMana(CharacterStatus->TotalMana());
}

void Character_GuildMember::Lose(double damage) {
    if (curHP <= 0) return;
    Ally::Lose(damage);
    if (curHP <= 0) ChangeState(State::Dead);
}

void Character_GuildMember::RestartRecoveryRoutine() {
    // A second call would otherwise leave two loops running, each recovering every 0.1 seconds.
    StopAllRoutines();
    Start(RecoverForEver());
}

Routine Character_GuildMember::RecoverForEver() {
    constexpr float tick = 0.1f;
    for (;; co_await Seconds(tick))
        if (!IsDead()) Recover(tick);
}

void Character_GuildMember::Frame() {
    Ally::Frame();
    if (!IsDead()) KeepApart();
}

}  // namespace lamp
