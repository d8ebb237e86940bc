/*
 * Moves an actor between idling, walking, striking and dying, with its Fighter answering whom it
 * fights and whether he is in reach. Idle looks for an opponent and passes on to Move or Attack;
 * Move walks until the opponent is in reach; Attack swings again and again and falls back to Idle
 * when the opponent is gone or too far. The blow itself lands on the "damage" event of the swing's
 * animation, not when the swing begins.
 */
#include "lampwright/battle/FighterStates.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/battle/BattleEffects.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

void Fighter_Idle::Enter() {
    if (Fighter.HasOpponent())
        return Actor.ChangeState(Fighter.IsOpponentInReach() ? State::Attack : State::Move);
    if (Fighter.LooksForOpponents()) Fighter.FindOpponent();
    const EntryRef playing = Actor.SA->Current();
    // With an opponent just found the old animation is left running, since the next Update sends
    // the actor on. An idle animation that already plays is not started again.
    if (Fighter.HasOpponent() || (playing && playing->name == "idle")) return;
    Actor.SA->Play("idle", true);
    Actor.SA->timeScale = 1;
    Actor.UpdateFigureSortingOrder();
}

void Fighter_Idle::Update() {
    if (Actor.IsDead()) return Actor.ChangeState(State::Dead);
    if (!Fighter.HasOpponent()) {
        if (Fighter.LooksForOpponents()) Fighter.FindOpponent();
        return;
    }
    if (Fighter.IsOpponentInReach()) return Actor.ChangeState(State::Attack);
    Approach();
}

void Fighter_Move::Enter() {
    curSearchTime = 0;
    Step();
}

void Fighter_Move::Update() {
    Step();
    if (!Fighter.HasOpponent()) return;
    curSearchTime += clock.FrameTime() * clock.TimeScale();
    if (curSearchTime <= 0.3f) return;
    curSearchTime = 0;
    // Without an opponent the next Step goes to Idle, whose Enter searches afresh. If that finds
    // one, Idle does not play its own animation, so the walk goes on unbroken through the new
    // choice.
    Fighter.ForgetOpponent();
}

void Fighter_Move::Step() {
    if (Actor.IsDead()) return Actor.ChangeState(State::Dead);
    if (!Fighter.HasOpponent()) return Actor.ChangeState(State::Idle);
    if (Fighter.IsOpponentInReach()) return Actor.ChangeState(State::Attack);
    Walk(Direction(Actor.Position(), Fighter.Opponent()->Position()));
}

void Fighter_Move::Walk(Vector2 direction) {
    const float speed = static_cast<float>(Actor.CharacterStatus->TotalMoveSpeed());
    const EntryRef playing = Actor.SA->Current();
    if (!playing || playing->name != "move") {
        const Status& usual = DefaultStats().Status();
        Actor.SA->Play("move", true);
        // At the usual speed this gives 2, at twice the usual speed 3. It is set only when the
        // animation starts.
        Actor.SA->timeScale = speed / static_cast<float>(usual.TotalMoveSpeed()) + 1;
    }
    Actor.SetFlip(direction.x < 0 ? -1 : 1);
    Actor.SetPosition(Spawner::Instance()->CalcMapMaxVector(
        Actor.Position() + Vector3(direction * (speed * clock.FrameTime()))));
}

void Fighter_Attack::Enter() {
    Actor.UpdateFigureSortingOrder();
    Swing();
}

void Fighter_Attack::Swing() {
    if (Actor.IsDead()) return Actor.ChangeState(State::Dead);
    PlaySwing();
    // Swing 1 takes NormalAttack_1 and swing 2 the value after it, so these sounds have to stay
    // consecutive in the enum.
    const int sound = static_cast<int>(EffectSoundType::NormalAttack_1) + attackIdx - 1;
    CSoundManager::Instance()->PlayEffectSound(EffectSoundPlayType::InGame,
                                               static_cast<EffectSoundType>(sound));
}

void Fighter_Attack::PlaySwing() {
    attackIdx = random.Integer(1, 4);
    Actor.SA->Play(Format("attack_{0}", attackIdx), false);
    Actor.SA->timeScale = static_cast<float>(Actor.CharacterStatus->TotalAttackSpeed());
}

void Fighter_Attack::Update() {
    if (!Fighter.HasOpponent()) Actor.ChangeState(State::Idle);
}

void Fighter_Attack::OnAnimationEvent(const FigureEntry&, const std::string& name) {
    if (Actor.IsDead()) return;
    if (name == "damage") Fighter.Strike();
    if (name != "trail") return;
    if (const auto trail =
            ObjectPool().GetObject<AttackTrailEffect>(ResourceType::Effect, "AttackTrailEffect"))
        trail->Show(Actor, Fighter.FeverMode(), attackIdx);
}

void Fighter_Attack::OnAnimationComplete(const FigureEntry& entry) {
    // An animation may end after the state has changed, or may not be a swing; neither may start
    // another blow.
    if (Actor.state != State::Attack || !entry.name.starts_with("attack_")) return;
    if (Fighter.HasOpponent() && Fighter.IsOpponentInReach())
        Swing();
    else
        Actor.ChangeState(State::Idle);
}

void Fighter_Dead::Enter() {
    Actor.OnDeadEnter.Raise(&Actor);
    // Who hears of the death may have released the actor.
    if (Actor.CurFSM != this) return;
    Actor.SA->Play("dead", false);
    Actor.SA->timeScale = 1;
    Fighter.GoOut();
}

void Fighter_Dead::OnAnimationComplete(const FigureEntry& entry) {
    if (Actor.state == State::Dead && entry.name == "dead") Actor.OnDeadComplete.Raise(&Actor);
}

}  // namespace lamp
