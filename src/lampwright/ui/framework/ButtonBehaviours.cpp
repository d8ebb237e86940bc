#include "lampwright/ui/framework/ButtonBehaviours.h"

#include "engine/base/Clock.h"
#include "lampwright/core/CSoundManager.h"

namespace lamp {

DESCRIBE(UIButtonScale, Component)
OPTIONAL_FIELDS(UIButtonScale, button, targetObj, startScale, clickScale)
DESCRIBE(UIButtonAnim, Component)
OPTIONAL_FIELDS(UIButtonAnim, button, TargetImage, animCurve, onClickScale, timeLength)
DESCRIBE(UIButtonSound, Component)
OPTIONAL_FIELDS(UIButtonSound, button)
DESCRIBE(UIRotate, Component, target)
OPTIONAL_FIELDS(UIRotate, vDir, rotateSpeed, bEnableStart, bStartRotate)
DESCRIBE(UIScaleCtrl, Component)

void UIButtonScale::Started() {
    if (!button) button = Get<Button>();
    if (!targetObj && button) targetObj = button->Get<Rect>();
    Scale(startScale);
}

void UIButtonScale::Scale(Vector2 to) {
    if (targetObj && IsEnabled()) targetObj->Object().SetLocalScale(to);
}

void UIButtonAnim::Started() {
    if (!button) button = Get<Button>();
    if (!TargetImage && button) TargetImage = button->Image();
    Rest(false);
}

void UIButtonAnim::Scale(float to) {
    if (TargetImage) TargetImage->Object().SetLocalScale(Vector2{to, to});
}

void UIButtonAnim::Rest(bool wasPressed) {
    isClick = wasPressed;
    timer = 0;
    Scale(animCurve.At(0));
}

void UIButtonAnim::Frame() {
    if (!TargetImage || isClick) return;
    Scale(animCurve.At(timer / timeLength));
    timer += clock.FrameTime() * clock.TimeScale();
    if (timer >= timeLength) Rest(false);
}

void UIButtonSound::Started() {
    if (!button) button = Get<Button>();
}

void UIButtonSound::PointerDown(const PointerEvent&) {
    if (const auto sounds = CSoundManager::Instance())
        sounds->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::Click);
}

void UIRotate::LateFrame() {
    if (bStartRotate && target) target->SetRotation(target->Rotation() + vDir * rotateSpeed);
}

}  // namespace lamp
