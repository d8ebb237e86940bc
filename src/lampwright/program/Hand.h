#pragma once
#include <string>

#include "engine/Ref.h"

namespace lamp {

class CCharacterBase;
class SceneObject;

// Plays like a new player who answers whatever he is asked, one thing at a time.
class Hand {
 public:
    ~Hand();
    void Act();
    std::string State() const;  // "scene=TitleScene stage=1 kills=0"

 private:
    bool AnswerIn(const SceneObject& canvas);
    void WatchBattle();
    void HandleDeath(Ref<CCharacterBase> actor);
    int kills = 0;  // monsters, from the first on
};

}  // namespace lamp
