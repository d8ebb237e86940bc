/*
 * Makes a monster act: Idle waits for a target, Move chases or flees, Attack strikes and goes back
 * to Idle, Dead plays the fall and switches the object off. Entering Idle or Move runs its Update
 * at once, so one call may pass through several states. Attack, Hit and Dead end when their clip
 * completes, so the clip names played and those tested in the handlers have to agree.
 */
#include "lampwright/battle/MonsterStates.h"

#include "engine/base/Clock.h"
#include "lampwright/battle/Fighter.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/UIHPBar.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

void MonsterState::PlayOnce(const char* clip) {
    Monster.SA->Play(clip, false);
    Monster.SA->timeScale = 1;
    Monster.UpdateFigureSortingOrder();
}

void MonsterState::StandIdle() {
    const EntryRef playing = Monster.SA->Current();
    // Coming back to Idle must not start the running loop afresh.
    if (playing && playing->name == "idle") return;
    Monster.SA->Play("idle", true);
    Monster.SA->timeScale = 1;
    Monster.UpdateFigureSortingOrder();
}

void MonsterState::Face(Vector3 point) {
    Monster.SetFlip(point.x < Monster.Position().x ? -1 : 1);
}

void Monster_Idle::Enter() {
    StandIdle();
    Update();
}

void Monster_Idle::Update() {
    if (!Monster.Target || Monster.Target->IsDead() || !Monster.MonsterData) return;
    const MonsterDetectionType kind = Monster.MonsterData->Monster_Detection_Type;
    // Tracking sets off without seeing the target, these two kinds wait for sight, and the rest
    // stand still.
    const bool reactsToSight =
        kind == MonsterDetectionType::DetectTracking || kind == MonsterDetectionType::DetectRunAway;
    if (kind == MonsterDetectionType::Tracking || (reactsToSight && Monster.IsTargetDetected()))
        Monster.ChangeState(State::Move);
}

void Monster_Move::Enter() {
    Monster.SA->Play("move", true);
    Monster.SA->timeScale = 1;
    Update();
}

void Monster_Move::Update() {
    if (!Monster.MonsterData || !Monster.Target) return;
    switch (Monster.MonsterData->Monster_Detection_Type) {
        case MonsterDetectionType::DetectTracking:
        case MonsterDetectionType::Tracking:
            return Chase();
        case MonsterDetectionType::DetectRunAway:
            return Flee();
        default:
            return;
    }
}

void Monster_Move::Chase() {
    // Tested first, so a target in reach is struck even beyond the detection area.
    if (Monster.IsTargetInFightRange()) return Monster.ChangeState(State::Attack);
    if (!Monster.IsTargetInTrackingRange()) return Monster.ChangeState(State::Idle);
    Step(Direction(Monster.Position(), Monster.Target->Position()));
}

void Monster_Move::Flee() {
    if (!Monster.IsTargetInTrackingRange()) return Monster.ChangeState(State::Idle);
    // From the target to the monster, the reverse of Chase, hence away from it.
    Step(Direction(Monster.Target->Position(), Monster.Position()));
}

void Monster_Move::Step(Vector2 direction) {
    // Speed 3 over a frame of 0.02 seconds makes a way of 0.06.
    const float way = static_cast<float>(Monster.CharacterStatus->TotalMoveSpeed()) * clock.FrameTime();
    Monster.Object().SetPosition(
        Spawner::Instance()->CalcMapMaxVector(Monster.Position() + Vector3(direction * way)));
    Monster.SetFlip(direction.x < 0 ? -1 : 1);
    Monster.UpdateFigureSortingOrder();
}

void Monster_Attack::Enter() {
    if (Monster.Target) Face(Monster.Target->Position());
    // The name is kept, as OnAnimationComplete compares the finished clip with it.
    PlayOnce((animName = Monster.ChooseAttack()).c_str());
}

void Monster_Attack::OnAnimationEvent(const FigureEntry&, const std::string& name) {
    // The blow falls at the clip's damage event; by then the state may have changed or the target
    // died.
    if (Monster.state != State::Attack || name != "damage" || !Monster.Target || Monster.Target->IsDead())
        return;
    Monster.Target->TakeDamage({.amount = Monster.CharacterStatus->TotalDamage()}, Monster);
}

void Monster_Attack::OnAnimationComplete(const FigureEntry& entry) {
    if (Monster.state == State::Attack && entry.name == animName) Monster.ChangeState(State::Idle);
}

void Monster_Hit::OnAnimationComplete(const FigureEntry& entry) {
    if (Monster.state == State::Hit && entry.name == "hit") Monster.ChangeState(State::Idle);
}

void Monster_Dead::Enter() {
    Monster.OnDeadEnter.Raise(&Monster);
    // Who hears of the death may have released the monster, and even brought it back from the pool.
    if (Monster.CurFSM != this) return;
    if (Monster.UIHPBar) Monster.UIHPBar->SetActive(false);
    // Finds monsters that are Fighters too, such as Monster_Arena, whose GoOut hides the weapon
    // aura.
    if (auto* hero = dynamic_cast<Fighter*>(&Monster)) hero->GoOut();
    PlayOnce("dead");
}

// The shadow goes with the body.
void Monster_Dead::Update() {
    const EntryRef falling = Monster.SA->Current();
    // Half a second into a clip of 2 seconds leaves an alpha of 0.75.
    if (Monster.ShadowRenderer && falling && falling->name == "dead")
        Monster.ShadowRenderer->colour.a = 1 - falling->time / falling->length;
}

void Monster_Dead::OnAnimationComplete(const FigureEntry& entry) {
    if (Monster.state != State::Dead || entry.name != "dead") return;
    // Switched off before the event, so IsDeadComplete is true for its listeners.
    Monster.Object().SetActive(false);
    Monster.OnDeadComplete.Raise(&Monster);
}

}  // namespace lamp
