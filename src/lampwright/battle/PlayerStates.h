#pragma once
#include "lampwright/battle/FighterStates.h"
#include "lampwright/battle/Player.h"

namespace lamp {

// Leaves the way to a far target to the dash when that is ready.
class Player_Idle : public Fighter_Idle {
 public:
    explicit Player_Idle(lamp::Player& player) : Fighter_Idle(player) {}

 protected:
    void Approach() override;

 private:
    int findTargetCount = 0;
};

// Follows the stick while a finger holds it.
class Player_Move : public Fighter_Move {
 public:
    explicit Player_Move(lamp::Player& player) : Fighter_Move(player), Player(player) {}

 protected:
    void Step() override;

 private:
    lamp::Player& Player;
};

// Jumps beside the target.
class Player_Dash : public FighterState {
 public:
    explicit Player_Dash(lamp::Player& player) : FighterState(player), Player(player) {}
    void Enter() override;
    void OnAnimationComplete(const FigureEntry& entry) override;

 private:
    void MoveToTarget();
    lamp::Player& Player;
};

}  // namespace lamp
