#pragma once
#include <string>

#include "engine/Ref.h"

namespace lamp {

class CCharacterBase;
class SceneObject;

// Plays like a new player who answers whatever he is asked, one thing at a time, and puts what he wins into
// attack.
class Hand {
 public:
    ~Hand();
    void Act();
    std::string State() const;  // how the hero is doing

 private:
    bool AnswerIn(const SceneObject& canvas);
    void WatchBattle();
    void HandleDeath(Ref<CCharacterBase> actor);
    int kills = 0, deaths = 0;  // of monsters and of the hero, from the first on
};

}  // namespace lamp
