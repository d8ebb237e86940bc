/*
 * Declares the states that fighters share, each holding its Fighter for decisions and the Actor
 * for movement and animation. A kind of fighter changes a state by overriding Approach, Step or
 * Swing, and can build on Walk and PlaySwing.
 */
#pragma once
#include "lampwright/battle/Fighter.h"

namespace lamp {

class FighterState : public FSM {
 public:
    // Asks the fighter for its actor at once and keeps references to both, so both have to outlive
    // the state.
    explicit FighterState(lamp::Fighter& fighter) : Fighter(fighter), Actor(fighter.Actor()) {}

 protected:
    lamp::Fighter& Fighter;
    CCharacterBase& Actor;
};

class Fighter_Idle : public FighterState {
 public:
    using FighterState::FighterState;
    void Enter() override;
    void Update() override;

 protected:
    // Reached from Update while a living opponent is out of reach.
    virtual void Approach() { Actor.ChangeState(State::Move); }
};

// To the opponent; now and then it looks whether another has come nearer.
class Fighter_Move : public FighterState {
 public:
    using FighterState::FighterState;
    void Enter() override;
    void Update() override;

 protected:
    virtual void Step();
    void Walk(Vector2 direction);

 private:
    float curSearchTime = 0;
};

class Fighter_Attack : public FighterState {
 public:
    using FighterState::FighterState;
    void Enter() override;
    void Update() override;
    void OnAnimationEvent(const FigureEntry& entry, const std::string& name) override;
    void OnAnimationComplete(const FigureEntry& entry) override;

 protected:
    virtual void Swing();
    void PlaySwing();
    int attackIdx = 1;
};

class Fighter_Dead : public FighterState {
 public:
    using FighterState::FighterState;
    void Enter() override;
    void OnAnimationComplete(const FigureEntry& entry) override;
};

}  // namespace lamp
