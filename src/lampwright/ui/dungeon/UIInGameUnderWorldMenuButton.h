#pragma once
#include <string>

#include "engine/ui/Controls.h"

namespace lamp {

struct CUnderWorldData;

// One of the steps of the underworld that come next.
class UIInGameUnderWorldMenuButton : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> image;
    Ref<Text> stageText;
    Colour lockColor{0.5f, 0.5f, 0.5f, 1};
    std::string iconName;

    const Ref<lamp::Button>& Button() const { return button; }
    void Setup(const CUnderWorldData* row);
    void SetActiveSelectImage(bool isActive);
};

}  // namespace lamp
