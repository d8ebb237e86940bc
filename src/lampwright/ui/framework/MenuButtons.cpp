/*
 * Draws the on and off looks of tab, kind and preset buttons. SetActiveOnImage switches the
 * picture and colours the label at once; LateFrame then plays the scale animation that the switch
 * may have started. Whether a menu button is on or locked is read back from its picture and its
 * lock panel, not kept in a flag, so the order of reading and switching them matters. Parts
 * declared optional are tested for null before use.
 */
#include "lampwright/ui/framework/MenuButtons.h"

#include "engine/base/Clock.h"
#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

DESCRIBE(UIInGameMenuButton, Component, button)
OPTIONAL_FIELDS(UIInGameMenuButton, offImage, onImage, text, uiRedDot, lockPanel, animCurve, animTimeLength,
                isLooping, textOffColor)
DESCRIBE(UIInGameMenuButton_Dungeon, UIInGameMenuButton)
OPTIONAL_FIELDS(UIInGameMenuButton_Dungeon, iconImage, iconOffColor)
DESCRIBE(UIInGameMenuButton_Grade, UIInGameMenuButton)
DESCRIBE(UIInGameMenuButton_PowerAwaken, UIInGameMenuButton)
DESCRIBE(UIInGameMenuButton_Universe, UIInGameMenuButton)
OPTIONAL_FIELDS(UIInGameMenuButton_Universe, clearedPanel)
DESCRIBE(UITabButtonBase, Component, button)
OPTIONAL_FIELDS(UITabButtonBase, offImage, onImage)
DESCRIBE(UIInGamePresetButton, Component, button, presetNumText, onImage)

template <class T>
static void Show(const Ref<T>& part, bool on) {
    if (part) part->Object().SetActive(on);
}

void UIInGameMenuButton::SetActiveOnImage(bool isActive, bool StartAnim) {
    SwitchOnImage(isActive, StartAnim);
    ColourLabel(isActive);
}

// A picture already in the wanted state is left alone, so choosing the chosen tab again doesn't
// replay the animation. On a real change the scale goes back to 1, as an animation cut short would
// leave the picture at an odd size.
void UIInGameMenuButton::SwitchOnImage(bool isActive, bool StartAnim) {
    if (!onImage || onImage->Object().IsActive() == isActive) return;
    onImage->Object().SetActive(isActive);
    onImage->Object().SetLocalScale({1, 1, 1});
    curTime = 0;
    isAnimStarted = isActive && StartAnim;
}

void UIInGameMenuButton::ColourLabel(bool isOn) {
    if (!text) return;
    text->colour = isOn ? Colour() : textOffColor;
    if (!isOn) text->Object().SetLocalScale({1, 1, 1});
}

void UIInGameMenuButton::SetText(const std::string& msg) {
    if (text) text->text = msg;
}

void UIInGameMenuButton::SetActiveRedDot(bool isActive) {
    if (uiRedDot) uiRedDot->SetActive(isActive);
}

void UIInGameMenuButton::SetActiveLockPanel(bool isActive) {
    constexpr float lockWidth = 30;
    // IsLock() reads the panel itself, so this has to come before Show() below. Only a real change
    // moves the inset: a right inset of 10 becomes 40 when locked, stays 40 if locked again and
    // returns to 10 when unlocked.
    if (text && lockPanel && IsLock() != isActive) {  // the label makes room
        Insets insets = text->GetRect()->GetInsets();
        insets.right += isActive ? lockWidth : -lockWidth;
        text->GetRect()->SetInsets(insets);
    }
    Show(lockPanel, isActive);
}

void UIInGameMenuButton::SetLocalizeKey(const std::string& keyName) {
    if (const auto label = Get<UILocalizeText>()) label->SetStringToUseLocalizeKey(keyName);
}

void UIInGameMenuButton::LateFrame() {
    if (!isAnimStarted) return;
    curTime += clock.FrameTime() * clock.TimeScale();
    // Without looping the time stays at the end, which holds the curve's last value. With the
    // default 0.4 s, a time of 0.16 gives 0.4, the key with scale 1.08.
    if (curTime > animTimeLength) curTime = isLooping ? 0 : animTimeLength;
    const float scale = animCurve.At(curTime / animTimeLength);
    if (onImage) onImage->Object().SetLocalScale({scale, scale, scale});
    if (text) text->Object().SetLocalScale({scale, scale, scale});
}

// An index outside the list, such as -1, switches them all off.
void ShowChoice(const std::vector<Ref<UIInGameMenuButton>>& buttons, int chosen) {
    for (int i = 0; i < static_cast<int>(buttons.size()); ++i) buttons[i]->SetActiveOnImage(i == chosen);
}

void UIInGameMenuButton_Dungeon::SetActiveOnImage(bool isActive, bool StartAnim) {
    UIInGameMenuButton::SetActiveOnImage(isActive, StartAnim);
    if (iconImage) iconImage->colour = isActive ? Colour() : iconOffColor;
}

void UIInGameMenuButton_PowerAwaken::SetActiveLockPanel(bool isActive) {
    UIInGameMenuButton::SetActiveLockPanel(isActive);
    if (isActive) ColourLabel(false);
}

// A locked button may still show its picture as on; only the label is held to the off colour.
void UIInGameMenuButton_PowerAwaken::SetActiveOnImage(bool isActive, bool StartAnim) {
    SwitchOnImage(isActive, StartAnim);
    ColourLabel(isActive && !IsLock());
}

void UIInGameMenuButton_Universe::SetActiveClearedPanel(bool isActive) {
    Show(clearedPanel, isActive);
}

void UITabButtonBase::SetActiveOnImage(bool isActive) {
    Show(onImage, isActive);
}

void UIInGamePresetButton::Setup(int preset) {
    presetNum = preset;
    presetNumText->text = ToText(presetNum);
}

void UIInGamePresetButton::SetActiveOnImage(bool isActive) {
    onImage->Object().SetActive(isActive);
    presetNumText->colour = isActive ? Colour() : Colour{0.73f, 0.7f, 0.89f, 1};
}

}  // namespace lamp
