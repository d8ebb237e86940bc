#include "lampwright/ui/framework/UIButtonCtrl.h"

#include "engine/base/Clock.h"
#include "lampwright/ui/framework/ButtonBehaviours.h"

namespace lamp {

DESCRIBE(UIButtonCtrl, Component)
OPTIONAL_FIELDS(UIButtonCtrl, fBtnDownDelayTime, fBtnDownCallbackTime, button, targetObj, startScale,
                clickScale)

void UIButtonCtrl::Started() {
    if (!button) button = Get<Button>();
    if (!targetObj && button) targetObj = button->Get<Rect>();
    if (const auto plain = Get<UIButtonScale>()) plain->SetEnabled(false);
    if (!bIsBtnDown) ChangeToStartScale();
}

void UIButtonCtrl::ChangeToStartScale() {
    if (targetObj) targetObj->Object().SetLocalScale(startScale);
}

void UIButtonCtrl::StopPointerDown() {
    bIsBtnDown = false;
    fBtnDownTime = 0;
    iButtonDownCallbackCount = 0;
}

void UIButtonCtrl::PointerDown(const PointerEvent&) {
    StopPointerDown();
    bIsBtnDown = true;
    if (targetObj) targetObj->Object().SetLocalScale(clickScale);
    OnPointerDownCallback();
}

void UIButtonCtrl::PointerUp(const PointerEvent&) {
    StopPointerDown();
    ChangeToStartScale();
    OnPointerUpCallback();
}

void UIButtonCtrl::Frame() {
    if (!bIsBtnDown) return;
    const float held = fBtnDownTime + clock.FrameTime() * clock.TimeScale();
    fBtnDownTime = held;
    if (held <= fBtnDownDelayTime + fBtnDownCallbackTime) return;
    // From now on every frame brings the next steps.
    fBtnDownTime = fBtnDownDelayTime;
    if (!OnPointerDownCallback) return;
    const int repeats = ++iButtonDownCallbackCount;
    const int steps = ToInt((held - fBtnDownDelayTime) / fBtnDownCallbackTime) + std::min(repeats / 20, 100);
    for (int i = 0; i < steps && bIsBtnDown; ++i) OnPointerDownCallback();
}

}  // namespace lamp
