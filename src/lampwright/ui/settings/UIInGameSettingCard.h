#pragma once
#include <string>

#include "engine/ui/Controls.h"

namespace lamp {

// A switch: on and gold, or off and dark.
class UIInGameSettingCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> onImage;
    Ref<Text> buttonText;
    std::string keyName;  // of the setting that it shows; empty: none

    const Ref<lamp::Button>& Button() const { return button; }
    const std::string& KeyName() const { return keyName; }
    void Setup(const std::string& keyName);
    void SetActiveOnImage(bool on);
};

}  // namespace lamp
