#include "lampwright/ui/framework/MenuButtons.h"

#include "engine/base/Clock.h"
#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

DESCRIBE(UIInGameMenuButton, Component, button)
OPTIONAL_FIELDS(UIInGameMenuButton, offImage, onImage, text, uiRedDot, lockPanel, animCurve, fAnimTimeLength,
                bLoop, textOffColor)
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

void UIInGameMenuButton::SetActiveOnImage(bool bActive, bool StartAnim) {
    SwitchOnImage(bActive, StartAnim);
    ColourLabel(bActive);
}

void UIInGameMenuButton::SwitchOnImage(bool bActive, bool StartAnim) {
    if (!onImage || onImage->Object().IsActive() == bActive) return;
    onImage->Object().SetActive(bActive);
    onImage->Object().SetLocalScale({1, 1, 1});
    fCurTime = 0;
    bAnimStart = bActive && StartAnim;
}

void UIInGameMenuButton::ColourLabel(bool isOn) {
    if (!text) return;
    text->colour = isOn ? Colour() : textOffColor;
    if (!isOn) text->Object().SetLocalScale({1, 1, 1});
}

void UIInGameMenuButton::SetText(const std::string& strText) {
    if (text) text->text = strText;
}

void UIInGameMenuButton::SetActiveRedDot(bool bActive) {
    if (uiRedDot) uiRedDot->SetActive(bActive);
}

void UIInGameMenuButton::SetActiveLockPanel(bool bActive) {
    constexpr float lockWidth = 30;
    if (text && lockPanel && IsLock() != bActive) {  // the label makes room
        Insets insets = text->GetRect()->GetInsets();
        insets.right += bActive ? lockWidth : -lockWidth;
        text->GetRect()->SetInsets(insets);
    }
    Show(lockPanel, bActive);
}

void UIInGameMenuButton::SetLocalizeKey(const std::string& _key) {
    if (const auto label = Get<UILocalizeText>()) label->SetStringToUseLocalizeKey(_key);
}

void UIInGameMenuButton::LateFrame() {
    if (!bAnimStart) return;
    fCurTime += clock.FrameTime() * clock.TimeScale();
    if (fCurTime > fAnimTimeLength) fCurTime = bLoop ? 0 : fAnimTimeLength;
    const float scale = animCurve.At(fCurTime / fAnimTimeLength);
    if (onImage) onImage->Object().SetLocalScale({scale, scale, scale});
    if (text) text->Object().SetLocalScale({scale, scale, scale});
}

void ShowChoice(const std::vector<Ref<UIInGameMenuButton>>& buttons, int chosen) {
    for (int i = 0; i < static_cast<int>(buttons.size()); ++i)
        buttons[i]->SetActiveOnImage(i == chosen, false);
}

void UIInGameMenuButton_Dungeon::SetActiveOnImage(bool bActive, bool StartAnim) {
    UIInGameMenuButton::SetActiveOnImage(bActive, StartAnim);
    if (iconImage) iconImage->colour = bActive ? Colour() : iconOffColor;
}

void UIInGameMenuButton_PowerAwaken::SetActiveLockPanel(bool bActive) {
    UIInGameMenuButton::SetActiveLockPanel(bActive);
    if (bActive) ColourLabel(false);
}

void UIInGameMenuButton_PowerAwaken::SetActiveOnImage(bool bActive, bool StartAnim) {
    SwitchOnImage(bActive, StartAnim);
    ColourLabel(bActive && !IsLock());
}

void UIInGameMenuButton_Universe::SetActiveClearedPanel(bool bActive) {
    Show(clearedPanel, bActive);
}

void UITabButtonBase::SetActiveOnImage(bool bActive) {
    Show(onImage, bActive);
}

void UIInGamePresetButton::Setup(int _presetNum) {
    presetNum = _presetNum;
    presetNumText->text = ToText(presetNum);
}

void UIInGamePresetButton::SetActiveOnImage(bool bActive) {
    onImage->Object().SetActive(bActive);
    presetNumText->colour = bActive ? Colour() : Colour{0.73f, 0.7f, 0.89f, 1};
}

}  // namespace lamp
