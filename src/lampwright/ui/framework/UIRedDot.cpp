/*
 * Pulses an image: each late frame moves a timer on through endTime, scales the image by the curve
 * and fades its alpha from 1 towards 0, then starts over.
 */
#include "lampwright/ui/framework/UIRedDot.h"

#include "engine/base/Clock.h"

namespace lamp {

DESCRIBE(UIRedDot, Component)
OPTIONAL_FIELDS(UIRedDot, animCurve, targetObj, startScale, endTime)

void UIRedDot::Started() {
    if (!targetObj) targetObj = GetBelow<Image>(true);
    // LateFrame divides by endTime, so zero or less becomes 1.
    if (endTime <= 0) endTime = 1;
    timer = 0;
    if (!targetObj) return;
    targetObj->Object().SetLocalScale(startScale);
    targetObj->colour = {};
}

void UIRedDot::LateFrame() {
    if (!targetObj) return;
    timer += clock.FrameTime() * clock.TimeScale();
    if (timer >= endTime) timer = 0;
    targetObj->Object().SetLocalScale(startScale * animCurve.At(timer / endTime));
    targetObj->colour.a = 1 - timer / endTime;
}

}  // namespace lamp
