#include "lampwright/battle/PlayerStates.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/battle/BattleEffects.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/ui/main/JoystickController.h"

namespace lamp {

void PlayerState::Face(Vector3 point) {
    Player.SetFlip(point.x < Player.cAttackRange->Object().Position().x ? -1 : 1);
}

void PlayerState::PickTarget() {
    Player.TargetMonster =
        InGameCharacterManager::Instance()->FindNearestAliveMonster(Player.cAttackRange->Object().Position());
    if (Player.TargetMonster) Face(Player.TargetMonster->Position());
}

void Player_Idle::Enter() {
    if (Player.HasTarget())
        return Player.ChangeState(Player.IsTargetMonsterInAttackRange() ? State::Attack : State::Move);
    if (Player.bAutoSearchTarget) PickTarget();
    const EntryRef playing = Player.SA->Current();
    if (Player.HasTarget() || (playing && playing->name == "idle")) return;
    Player.SA->Play("idle", true);
    Player.SA->timeScale = 1;
    Player.UpdateSASortingOrder();
}

void Player_Idle::Update() {
    if (Player.IsDead()) return Player.ChangeState(State::Dead);
    if (!Player.HasTarget()) {
        if (Player.bAutoSearchTarget) PickTarget();
        return;
    }
    if (Player.IsTargetMonsterInAttackRange()) return Player.ChangeState(State::Attack);
    // A ready dash is on its way; until then he looks around now and then.
    const Ref<InGameSkillManager> skills = InGameSkillManager::Instance();
    if (!skills || !skills->IsDashComing()) return Player.ChangeState(State::Move);
    if (++findTargetCount <= 10) return;
    PickTarget();
    findTargetCount = 0;
}

void Player_Move::Enter() {
    fCurSearchTime = 0;
    Step();
}

void Player_Move::Update() {
    Step();
    if (!Player.HasTarget()) return;
    fCurSearchTime += clock.FrameTime() * clock.TimeScale();
    if (fCurSearchTime <= 0.3f) return;
    fCurSearchTime = 0;
    Player.TargetMonster = {};
}

void Player_Move::Step() {
    if (Player.IsDead()) return Player.ChangeState(State::Dead);
    if (Player.isControlJoystick && Player.controller) return Walk(Player.controller->InputDirection);
    if (!Player.TargetMonster) return Player.ChangeState(State::Idle);
    if (Player.IsTargetMonsterInAttackRange()) return Player.ChangeState(State::Attack);
    Walk(Direction(Player.Position(), Player.TargetMonster->Position()));
}

void Player_Move::Walk(Vector2 direction) {
    const float speed = static_cast<float>(Player.CharacterStatus->TotalMoveSpeed());
    const EntryRef playing = Player.SA->Current();
    if (!playing || playing->name != "move") {
        const Status& usual = Charts().StatusDefaultData.Status();
        Player.SA->Play("move", true);
        Player.SA->timeScale = speed / static_cast<float>(usual.TotalMoveSpeed()) + 1;
    }
    Player.SetFlip(direction.x < 0 ? -1 : 1);
    Player.SetPosition(Spawner::Instance()->CalcMapMaxVector(
        Player.Position() + Vector3(direction * (speed * clock.FrameTime()))));
}

void Player_Dash::Enter() {
    Player.UpdateSASortingOrder();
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
    if (!Player.HasTarget()) return Player.UpdateSASortingOrder();
    const Vector3 origin = Player.cAttackRange->Object().Position(),
                  target = Player.TargetMonster->Position();
    const Vector2 direction = Direction(origin, target);
    const float reach = Player.cAttackRange->calcRadius() * 0.7f;
    const Vector3 place(target.x - direction.x * reach,
                        target.y - direction.y * reach - Distance(origin, Player.Position()));
    Player.SetPosition(Spawner::Instance()->CalcMapMaxVector(place));
}

void Player_Dash::OnAnimationComplete(const FigureEntry& entry) {
    if (Player.state != State::Dash) return;
    if (entry.name == "dash_start") {
        MoveToTarget();
        Player.SA->Play("dash_end", false);
        Player.SA->timeScale = 1;
    } else if (entry.name == "dash_end") {
        Player.TargetMonster = {};
        Player.ChangeState(State::Idle);
        Player.OnDashComplete.RaiseOnce();
    }
}

void Player_Attack::Enter() {
    Player.UpdateSASortingOrder();
    Swing();
}

void Player_Attack::Swing() {
    if (Player.IsDead()) return Player.ChangeState(State::Dead);
    attackIdx = random.Integer(1, 4);
    Player.SA->Play(Format("attack_{0}", attackIdx), false);
    Player.SA->timeScale = static_cast<float>(Player.CharacterStatus->TotalAttackSpeed());
    const int sound = static_cast<int>(EffectSoundType::NormalAttack_1) + attackIdx - 1;
    CSoundManager::Instance()->PlayEffectSound(EffectSoundPlayType::InGame,
                                               static_cast<EffectSoundType>(sound));
}

void Player_Attack::Update() {
    if (!Player.HasTarget()) Player.ChangeState(State::Idle);
}

void Player_Attack::OnAnimationEvent(const FigureEntry&, const std::string& name) {
    if (Player.IsDead()) return;
    if (name == "damage") HitAll();
    if (name != "trail") return;
    if (const auto trail =
            ObjectPool().GetObject<AttackTrailEffect>(ResourceType::Effect, "AttackTrailEffect"))
        trail->Show(Player, Player.isFeverMode, attackIdx);
}

// The target first, then whoever else stands in reach; in a fever all of them.
void Player_Attack::HitAll() {
    if (!Player.isAliveMonster(Player.TargetMonster)) return;
    const double amount = Player.CharacterStatus->TotalDamage();
    targetMonsters.clear();
    if (Player.cAttackRange->getRangeMonster(*Player.TargetMonster, 1))
        targetMonsters.push_back(Player.TargetMonster);
    const size_t most = static_cast<size_t>(std::max(Player.CharacterStatus->TargetNumber, 0));
    for (const Ref<MonsterBase>& monster : InGameCharacterManager::Instance()->Monsters) {
        if (!Player.isFeverMode && targetMonsters.size() >= most) break;
        if (monster == Player.TargetMonster || !Player.isAliveMonster(monster)) continue;
        if (Player.cAttackRange->getRangeMonster(*monster, 1)) targetMonsters.push_back(monster);
    }
    // One that dies may end the battle and release the others.
    const std::vector<Ref<MonsterBase>> struck = targetMonsters;
    for (const Ref<MonsterBase>& monster : struck)
        if (Player.isAliveMonster(monster)) monster->TakeDamage({.amount = amount}, Player);
    targetMonsters.clear();
    if (!Player.isAliveMonster(Player.TargetMonster)) Player.TargetMonster = {};
}

void Player_Attack::OnAnimationComplete(const FigureEntry& entry) {
    if (Player.state != State::Attack || !entry.name.starts_with("attack_")) return;
    if (Player.HasTarget() && Player.IsTargetMonsterInAttackRange())
        Swing();
    else
        Player.ChangeState(State::Idle);
}

void Player_Dead::Enter() {
    Player.OnDeadEnter.Raise(&Player);
    Player.SA->Play("dead", false);
    Player.SA->timeScale = 1;
}

void Player_Dead::OnAnimationComplete(const FigureEntry& entry) {
    if (Player.state == State::Dead && entry.name == "dead") Player.OnDeadComplete.Raise(&Player);
}

}  // namespace lamp
