#pragma once
#include "engine/motion/Curve.h"
#include "engine/ui/Graphic.h"

namespace lamp {

// The pulsing dot on whatever waits for the player.
class UIRedDot : public Component {
 public:
    Curve animCurve{{{0, 1}, {1, 1.8f}}};
    Ref<Image> targetObj;  // what pulses; else the first image here or below
    Vector2 startScale{1, 1};
    float timer = 0;
    float endTime = 1;

    void SetActive(bool isActive) { Object().SetActive(isActive); }
    void Started() override;
    void LateFrame() override;
};

}  // namespace lamp
