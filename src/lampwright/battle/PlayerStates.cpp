/*
 * Steers the hero's own versions of waiting, moving and dashing, on top of the shared fighter
 * states. Waiting holds back from walking while a dash is coming, moving yields to the joystick,
 * and the dash places him near his target at once, then lets the animation run out. The end of
 * "dash_end" clears the target and hands control back to Idle, so a dash ends through the figure's
 * callback and not through a timer.
 */
#include "lampwright/battle/PlayerStates.h"

#include "lampwright/battle/BattleEffects.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/ui/main/JoystickController.h"

namespace lamp {

// A ready dash is on its way; until then he looks around now and then.
void Player_Idle::Approach() {
    const Ref<InGameSkillManager> skills = InGameSkillManager::Instance();
    if (!skills || !skills->IsDashComing()) return Fighter_Idle::Approach();
    // Calls 1 to 10 return here; the eleventh searches again and resets the count.
    if (++findTargetCount <= 10) return;
    Fighter.FindOpponent();
    findTargetCount = 0;
}

void Player_Move::Step() {
    if (!Player.IsDead() && Player.isControlJoystick && Player.controller)
        return Walk(Player.controller->InputDirection);
    Fighter_Move::Step();
}

void Player_Dash::Enter() {
    Player.UpdateFigureSortingOrder();
    if (Player.IsDead()) return Player.ChangeState(State::Dead);
    if (!Player.HasTarget()) return Player.ChangeState(State::Idle);
    const bool isRight = Player.TargetMonster->Position().x > Player.cAttackRange->Object().Position().x;
    Player.SetFlip(isRight ? 1 : -1);
    Player.SA->Play("dash_end", false);
    Player.SA->timeScale = 3;
    if (const auto shade = ObjectPool().GetObject<DummyPlayerObj>(ResourceType::Effect, "DummyPlayerObj"))
        shade->Show(Player);
    MoveToTarget();
}

// Short of the target by most of his reach, inside the map.
void Player_Dash::MoveToTarget() {
    if (!Player.HasTarget()) return Player.UpdateFigureSortingOrder();
    const Vector3 origin = Player.cAttackRange->Object().Position(),
                  target = Player.TargetMonster->Position();
    const Vector2 direction = Direction(origin, target);
    const float reach = Player.cAttackRange->calcRadius() * 0.7f;
    // With the origin at (0, 0), the target at (10, 0), a direction of (1, 0) and a radius of 2,
    // reach is 1.4 and x becomes 8.6. The gap between origin and Position comes off y because
    // SetPosition moves the hero, while the reach is measured from the attack range; this fits a
    // range straight above him.
    const Vector3 place(target.x - direction.x * reach,
                        target.y - direction.y * reach - Distance(origin, Player.Position()));
    Player.SetPosition(Spawner::Instance()->CalcMapMaxVector(place));
}

void Player_Dash::OnAnimationComplete(const FigureEntry& entry) {
    // An animation may complete after another state has taken over; it must not move him or force
    // him into Idle.
    if (Player.state != State::Dash) return;
    if (entry.name == "dash_start") {
        MoveToTarget();
        Player.SA->Play("dash_end", false);
        Player.SA->timeScale = 1;
    } else if (entry.name == "dash_end") {
        Player.TargetMonster = {};
        Player.ChangeState(State::Idle);
        // Raised last, after the target is cleared and Idle has been requested.
        Player.OnDashComplete.RaiseOnce();
    }
}

}  // namespace lamp
