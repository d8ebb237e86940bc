#pragma once
#include "engine/motion/Curve.h"
#include "engine/ui/Controls.h"

namespace lamp {

// Small behaviours that a template puts beside a button or a picture.

// Shrinks while it is pressed.
class UIButtonScale : public Component, public PointerListener {
 public:
    Ref<Button> button;
    Ref<Rect> targetObj;
    Vector2 startScale{1, 1}, clickScale{0.9f, 0.9f};

    void Started() override;
    void PointerDown(const PointerEvent&) override { Scale(clickScale); }
    void PointerUp(const PointerEvent&) override { Scale(startScale); }
    void Disabled() override { Scale(startScale); }  // hidden under the finger, it hears no release

 private:
    void Scale(Vector2 to);
};

// Pulses until the player has pressed it.
class UIButtonAnim : public Component, public PointerListener {
 public:
    Ref<Button> button;
    Ref<Image> TargetImage;
    Curve animCurve{{{0, 1}, {0.5f, 1.08f}, {1, 1}}};
    float onClickScale = 0.9f, timeLength = 1;
    bool isClick = false;
    float timer = 0;

    void Started() override;
    void Frame() override;
    void Disabled() override { Rest(false); }
    void PointerDown(const PointerEvent&) override { Scale(onClickScale); }
    void PointerUp(const PointerEvent&) override { Rest(true); }

 private:
    void Rest(bool wasPressed);
    void Scale(float to);
};

// Clicks when it is pressed.
class UIButtonSound : public Component, public PointerListener {
 public:
    Ref<Button> button;
    void Started() override;
    void PointerDown(const PointerEvent&) override;
};

// On a row of buttons: their labels have one size, that which fits the longest.
class EvenLabels : public Component {
 public:
    void LateFrame() override;

 private:
    std::vector<Ref<Text>> labels;
    std::string sizedFor;  // their texts and widths
};

// Turns something by so many degrees a frame.
class UIRotate : public Component {
 public:
    Ref<SceneObject> target;
    Vector3 direction{0, 0, 1};
    float rotateSpeed = 1;
    bool startsWhenEnabled = false, isRotating = false;

    void Enabled() override { isRotating |= startsWhenEnabled; }
    void LateFrame() override;
};

class UIScaleCtrl : public Component {};

}  // namespace lamp
