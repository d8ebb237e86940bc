#pragma once
#include "lampwright/battle/CCharacterBase.h"

namespace lamp {

// What makes a fighter of an actor: one opponent at a time, whom it looks for, walks to and strikes with
// three swings. The hero, his companions, his guild's people and his rival in the arena share the states that
// do so (FighterStates.h); what differs is virtual here.
class Fighter {
 public:
    virtual ~Fighter() = default;
    virtual CCharacterBase& Actor() = 0;
    virtual Ref<CCharacterBase> Opponent() const = 0;
    virtual void ForgetOpponent() = 0;
    virtual void FindOpponent() = 0;  // and face it
    virtual bool LooksForOpponents() const { return true; }
    virtual bool IsOpponentInReach() const = 0;
    virtual Vector3 ReachOrigin() const = 0;  // where its blows begin
    virtual void Strike() = 0;                // the blow of a swing lands
    virtual bool FeverMode() const { return false; }
    virtual void GoOut() {}  // it falls, and what shone around it ends

    bool HasOpponent() const;  // one that is not dead
    void Face(Vector3 point);
};

}  // namespace lamp
