/*
 * Shows one stored setting as a lit or hidden image with the text ON or OFF.
 */
#include "lampwright/ui/settings/UIInGameSettingCard.h"

#include "engine/base/Settings.h"

namespace lamp {

DESCRIBE(UIInGameSettingCard, Component, button, onImage, buttonText)

void UIInGameSettingCard::Setup(const std::string& key) {
    keyName = key;
    // No key shows as off, but a key never stored shows as on.
    SetActiveOnImage(!key.empty() && settings.GetInt(key, 1) == 1);
}

void UIInGameSettingCard::SetActiveOnImage(bool on) {
    onImage->Object().SetActive(on);
    buttonText->text = on ? "ON" : "OFF";
}

}  // namespace lamp
