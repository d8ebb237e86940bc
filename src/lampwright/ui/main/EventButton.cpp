/*
 * Hides an event button by switching off its content and narrowing it to nothing, and calls
 * CheckTime on every tenth frame.
 */
#include "lampwright/ui/main/EventButton.h"

#include "engine/base/Clock.h"

namespace lamp {

DESCRIBE(EventButton, Component, button, content)

void EventButton::Created() {
    // Measured before any hiding sets it to 0, or the button could not widen again.
    width = Get<Rect>()->Width();
    button->onClick.Add(this, &EventButton::OnClickButton);
}

void EventButton::SetActiveContent(bool isActive) {
    content->Object().SetActive(isActive);
    Get<Rect>()->SetSize({isActive ? width : 0, Get<Rect>()->Height()});
    OnChangeContent.Raise();
}

void EventButton::LateFrame() {
    if (clock.FrameCount() % 10 == 0) CheckTime();
}

}  // namespace lamp
