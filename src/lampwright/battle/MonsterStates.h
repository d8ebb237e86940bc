/*
 * Splits a monster's behaviour into one object for each state, which share the same MonsterBase.
 * Enter begins a state, Update decides while it lasts, and the clip handlers strike or end it; one
 * state leads to the next through the monster's ChangeState.
 */
#pragma once
#include "lampwright/battle/MonsterBase.h"

namespace lamp {

class MonsterState : public FSM {
 public:
    explicit MonsterState(MonsterBase& monster) : Monster(monster) {}

 protected:
    void PlayOnce(const char* clip);
    void StandIdle();
    void Face(Vector3 point);
    // Held by reference, so the monster has to outlive its states.
    MonsterBase& Monster;
};

class Monster_Idle : public MonsterState {
 public:
    using MonsterState::MonsterState;
    void Enter() override;
    void Update() override;
};

class Monster_Move : public MonsterState {
 public:
    using MonsterState::MonsterState;
    void Enter() override;
    void Update() override;

 protected:
    // Chase and Flee rely on Update having checked Target and MonsterData.
    void Chase();
    void Flee();
    void Step(Vector2 direction);
};

class Monster_Attack : public MonsterState {
 public:
    using MonsterState::MonsterState;
    void Enter() override;
    void OnAnimationEvent(const FigureEntry& entry, const std::string& name) override;
    void OnAnimationComplete(const FigureEntry& entry) override;

 private:
    // Chosen in Enter; the completion of this clip leads back to Idle.
    std::string animName;
};

// Only for kinds that a hit stuns.
class Monster_Hit : public MonsterState {
 public:
    using MonsterState::MonsterState;
    void Enter() override { PlayOnce("hit"); }
    void OnAnimationComplete(const FigureEntry& entry) override;
};

class Monster_Dead : public MonsterState {
 public:
    using MonsterState::MonsterState;
    void Enter() override;
    void Update() override;
    void OnAnimationComplete(const FigureEntry& entry) override;
};

}  // namespace lamp
