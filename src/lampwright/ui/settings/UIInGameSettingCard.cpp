#include "lampwright/ui/settings/UIInGameSettingCard.h"

#include "engine/base/Settings.h"
#include "lampwright/core/CGameUtils.h"

namespace lamp {

DESCRIBE(UIInGameSettingCard, Component, button, onImage, buttonText)

void UIInGameSettingCard::Setup(const std::string& key) {
    keyName = key;
    SetActiveOnImage(!key.empty() && settings.GetInt(key, 1) == 1);
}

void UIInGameSettingCard::SetActiveOnImage(bool on) {
    onImage->Object().SetActive(on);
    buttonText->text = on ? "ON" : "OFF";
    buttonText->colour = ChoiceColour(on);
}

Colour ChoiceColour(bool isChosen) {
    return isChosen ? Colour{1, 1, 1, 1} : CGameUtils::ConvertHexcodeToColor("3F3F3F");
}

}  // namespace lamp
