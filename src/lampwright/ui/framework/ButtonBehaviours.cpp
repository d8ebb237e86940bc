/*
 * Gives buttons and pictures their small reactions to presses and frames. The button behaviours
 * look for a button beside them when the template names none, and the scaling ones then take their
 * target from it.
 */
#include "lampwright/ui/framework/ButtonBehaviours.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "lampwright/core/CSoundManager.h"

namespace lamp {

DESCRIBE(UIButtonScale, Component)
OPTIONAL_FIELDS(UIButtonScale, button, targetObj, startScale, clickScale)
DESCRIBE(UIButtonAnim, Component)
OPTIONAL_FIELDS(UIButtonAnim, button, TargetImage, animCurve, onClickScale, timeLength)
DESCRIBE(UIButtonSound, Component)
OPTIONAL_FIELDS(UIButtonSound, button)
DESCRIBE(EvenLabels, Component)
DESCRIBE(UIRotate, Component, target)
OPTIONAL_FIELDS(UIRotate, direction, rotateSpeed, startsWhenEnabled, isRotating)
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
    // A release sets this and so stops the pulse in Frame; being disabled clears it, and the pulse
    // begins again when the button returns.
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
    // Without a sound manager the press is silent.
    if (const auto sounds = CSoundManager::Instance())
        sounds->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::Click);
}

void EvenLabels::LateFrame() {
    std::vector<Ref<Text>> shown;
    std::string now;
    Object().ForEachChild([&](const SceneObject& button) {
        const Ref<Text> label = button.GetBelow<Text>();
        if (!label || label->text.empty()) return;
        // A label joins when it is first seen with automatic sizing, which is switched off so that
        // it doesn't compete with the common size. Labels that had it off from the start are left
        // alone.
        if (std::exchange(label->autoSize, false)) labels.push_back(label);
        if (std::ranges::count(labels, label) == 0) return;
        shown.push_back(label);
        now += label->text + ToText(label->GetRect()->Width()) + "\n";
    });
    // Measuring is done again only when a text, a width or the set of shown labels has changed.
    if (now == sizedFor) return;
    sizedFor = now;
    // The smallest fitting size wins, with 100 as the upper limit: labels that fit at 40, 28 and
    // 33 all get 28.
    float size = 100;
    for (const Ref<Text>& label : shown) {
        const TextStyle style{
            .bold = label->bold, .letterSpacing = label->letterSpacing, .wrap = label->wrap};
        size = std::min(size, TextLayout::FittingSize(label->text, style, label->GetRect()->Size(),
                                                      label->smallest, label->largest));
    }
    for (const Ref<Text>& label : shown) label->fontSize = size;
}

void UIRotate::LateFrame() {
    // The turn is added per frame, not per second, so its speed depends on the frame rate.
    if (isRotating && target) target->SetRotation(target->Rotation() + direction * rotateSpeed);
}

}  // namespace lamp
