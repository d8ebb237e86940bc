#pragma once
#include <optional>
#include <vector>

#include "lampwright/program/Visit.h"

namespace lamp {

// Plays as the guide says, by taps. What it has taught him he does again, one thing after the other, between
// the fights.
class Pupil {
 public:
    bool WorkOn(const CBasicPopup& screen);  // false: he has nothing to do there, or no more
    void UseMainScreen();
    int Patience() const { return visit ? visit->Patience() : Lesson().patience; }  // with a screen, in taps

 private:
    bool CallBoss();
    void Learn(const std::vector<Lesson>& lessons);
    void DoWork(const CQuestBaseData& quest);
    Ref<Component> ButtonFor(const CQuestBaseData& quest) const;
    void Remember();
    void Practise();

    std::vector<Lesson> learned;
    size_t next = 0;             // to be practised
    std::optional<Visit> visit;  // to the screen that is or will be open
    bool isQuestsTurn = true;
    double restsUntil = 0;
    int calledStage = 0, calls = 0;  // whose boss he called last, and how often
    double calledAt = 0;
};

}  // namespace lamp
