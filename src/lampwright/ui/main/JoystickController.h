#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"

namespace lamp {

// The stick with which the player steers the hero by hand: it stands up where the finger touches its area,
// and its direction is never longer than 1.
class JoystickController : public Component, public PointerListener {
 public:
    Ref<Rect> rect;
    Ref<Image> joystickBgImage, joystickImage;
    Vector3 InputDirection;
    Event<> onDrag;  // every frame while it is held, moved or not
    Event<> onDragEnd;
    bool isActive = false;

    void Drag(Vector2 position);  // a point from the middle of the background
    void SetActive(bool isActive) { Object().SetActive(isActive); }

    void Created() override;
    void Frame() override;
    void Disabled() override;  // lets go
    void PointerDown(const PointerEvent& event) override;
    void PointerDrag(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    bool KeepsDrag() const override { return true; }

 private:
    void ShowStick(bool on);
};

}  // namespace lamp
