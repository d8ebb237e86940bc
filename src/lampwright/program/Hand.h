#pragma once
#include <string>

#include "engine/Ref.h"
#include "lampwright/program/Pupil.h"

namespace lamp {

class CCharacterBase;
class SceneObject;

// Plays like a new player who answers whatever he is asked, one thing at a time, and follows the guide.
class Hand {
 public:
    ~Hand();
    void Act();
    std::string State() const;  // how the hero is doing

 private:
    bool AnswerIn(const SceneObject& canvas);
    void UsePopup(const Ref<CBasicPopup>& popup);
    bool HoldLamp();
    void WatchBattle();
    void HandleDeath(Ref<CCharacterBase> actor);

    Pupil pupil;
    Ref<CBasicPopup> answered;  // the last popup, and how often in a row
    int answersThere = 0;
    bool isHolding = false;
    int kills = 0, deaths = 0;  // of monsters and of the hero, from the first on
};

}  // namespace lamp
