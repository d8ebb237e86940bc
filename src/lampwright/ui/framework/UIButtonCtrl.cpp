/*
 * Repeats a step while a button is held. PointerDown runs the step once and starts the count of
 * time, Frame runs more steps after the delay, and StopPointerDown ends the hold by clearing
 * isButtonDown, on release or from within a step.
 */
#include "lampwright/ui/framework/UIButtonCtrl.h"

#include "engine/base/Clock.h"
#include "lampwright/ui/framework/ButtonBehaviours.h"

namespace lamp {

DESCRIBE(UIButtonCtrl, Component)
OPTIONAL_FIELDS(UIButtonCtrl, buttonDownDelayTime, buttonDownCallbackTime, button, targetObj, startScale,
                clickScale)

void UIButtonCtrl::Started() {
    if (!button) button = Get<Button>();
    if (!targetObj && button) targetObj = button->Get<Rect>();
    if (const auto plain = Get<UIButtonScale>()) plain->SetEnabled(false);
    if (!isButtonDown) ChangeToStartScale();
}

void UIButtonCtrl::ChangeToStartScale() {
    if (targetObj) targetObj->Object().SetLocalScale(startScale);
}

void UIButtonCtrl::StopPointerDown() {
    isButtonDown = false;
    buttonDownTime = 0;
    buttonDownCallbackCount = 0;
}

void UIButtonCtrl::PointerDown(const PointerEvent&) {
    StopPointerDown();
    isButtonDown = true;
    buttonDownTime = -clock.FrameTime() * clock.TimeScale();  // Frame adds it, but it passed before the press
    if (targetObj) targetObj->Object().SetLocalScale(clickScale);
    OnPointerDownCallback();
}

void UIButtonCtrl::PointerUp(const PointerEvent&) {
    StopPointerDown();
    ChangeToStartScale();
    OnPointerUpCallback();
}

void UIButtonCtrl::Frame() {
    if (!isButtonDown) return;
    const float held = buttonDownTime + clock.FrameTime() * clock.TimeScale();
    buttonDownTime = held;
    if (held <= buttonDownDelayTime + buttonDownCallbackTime) return;
    // From now on every frame brings the next steps.
    buttonDownTime = buttonDownDelayTime;
    if (!OnPointerDownCallback) return;
    const int repeats = ++buttonDownCallbackCount;
    // The second part speeds up a long hold: from the 20th repeat it adds 1 step a frame, from the
    // 40th 2, and from the 2000th it stays at 100.
    const int steps =
        ToInt((held - buttonDownDelayTime) / buttonDownCallbackTime) + std::min(repeats / 20, 100);
    // The flag is checked before each step, so one that calls StopPointerDown also cancels the
    // rest of this frame's batch.
    for (int i = 0; i < steps && isButtonDown; ++i) OnPointerDownCallback();
}

}  // namespace lamp
