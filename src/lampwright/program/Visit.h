#pragma once
#include <string_view>

#include "engine/ui/Controls.h"
#include "lampwright/program/Lessons.h"

namespace lamp {

class CBasicPopup;

void Tap(const Ref<Component>& widget);
bool CanPress(const Ref<Button>& button);                   // it is neither grey nor too dear
bool IsNamed(const Button& button, std::string_view name);  // some cards have their button inside

// A stay on a screen for one lesson: a tap at a time, until there is nothing left to press.
class Visit {
 public:
    explicit Visit(Lesson lesson) : lesson(std::move(lesson)) {}
    bool IsAt(const CBasicPopup& screen) const;
    bool GoOn(const CBasicPopup& screen);  // false: done here
    int Patience() const { return lesson.patience; }

 private:
    bool UseContent(const SceneObject& screen);
    void OpenDoor(const SceneObject& hall) const;
    bool ChooseNextCard(const SceneObject& screen);
    bool PressNext(const SceneObject& screen);
    void Hold(const Ref<Button>& button);
    bool OpenNextTab(const SceneObject& screen);

    Lesson lesson;
    size_t step = 0;                    // of its presses
    int taps = 0, cards = 0, tab = -1;  // so far; the last one opened
    size_t presses = 0;                 // of buttons that take turns
    Ref<Button> held;
    int heldFor = 0;            // more taps' time, a button that goes on while it is held
    std::vector<double> owned;  // of all goods, before the last button that takes turns
    bool hasPaid = false;
};

}  // namespace lamp
