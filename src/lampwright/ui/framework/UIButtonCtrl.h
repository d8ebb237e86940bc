#pragma once
#include "engine/ui/Controls.h"

namespace lamp {

// Beside a button: runs a step on the press and again while it is held, ever more of them the longer it
// lasts. A step must be whole in itself; one that cannot be made says so and calls StopPointerDown.
class UIButtonCtrl : public Component, public PointerListener {
 public:
    float buttonDownTime = 0;
    float buttonDownDelayTime = 0.25f;
    float buttonDownCallbackTime = 0.01f;
    int buttonDownCallbackCount = 0;
    Action<> OnPointerDownCallback, OnPointerUpCallback;
    Ref<Button> button;   // the one on its own object
    Ref<Rect> targetObj;  // what shrinks: the button's picture
    Vector2 startScale{1, 1}, clickScale{0.9f, 0.9f};
    bool isButtonDown = false;

    bool IsButtonDown() const { return isButtonDown; }
    void StopPointerDown();
    void ChangeToStartScale();

    void Started() override;
    void Frame() override;
    void Disabled() override {
        StopPointerDown();
        ChangeToStartScale();
    }
    void PointerDown(const PointerEvent&) override;
    void PointerUp(const PointerEvent&) override;
    bool KeepsDrag() const override { return true; }  // a hold in a list does not scroll it
};

}  // namespace lamp
