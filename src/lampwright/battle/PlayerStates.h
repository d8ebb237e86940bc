#pragma once
#include <vector>

#include "lampwright/battle/Player.h"

namespace lamp {

class PlayerState : public FSM {
 public:
    explicit PlayerState(lamp::Player& player) : Player(player) {}

 protected:
    void Face(Vector3 point);
    void PickTarget();  // the nearest monster that lives
    lamp::Player& Player;
};

class Player_Idle : public PlayerState {
 public:
    using PlayerState::PlayerState;
    void Enter() override;
    void Update() override;

 private:
    int findTargetCount = 0;
};

class Player_Move : public PlayerState {
 public:
    using PlayerState::PlayerState;
    void Enter() override;
    void Update() override;

 private:
    void Step();
    void Walk(Vector2 direction);
    float fCurSearchTime = 0;
};

// Jumps beside the target.
class Player_Dash : public PlayerState {
 public:
    using PlayerState::PlayerState;
    void Enter() override;
    void OnAnimationComplete(const FigureEntry& entry) override;

 private:
    void MoveToTarget();
};

class Player_Attack : public PlayerState {
 public:
    using PlayerState::PlayerState;
    void Enter() override;
    void Update() override;
    void OnAnimationEvent(const FigureEntry& entry, const std::string& name) override;
    void OnAnimationComplete(const FigureEntry& entry) override;

 private:
    void Swing();
    void HitAll();
    int attackIdx = 1;
    std::vector<Ref<MonsterBase>> targetMonsters;
};

class Player_Dead : public PlayerState {
 public:
    using PlayerState::PlayerState;
    void Enter() override;
    void OnAnimationComplete(const FigureEntry& entry) override;
};

}  // namespace lamp
