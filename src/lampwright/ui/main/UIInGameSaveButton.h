#pragma once
#include "engine/ui/Graphic.h"

namespace lamp {

// The gauge on the entry that saves by hand; it shows a full one. How long the next save has to wait is known
// by the battle scene.
class UIInGameSaveButton : public Component {
 public:
    Ref<Image> saveGaugeImage;
    float saveDelayTimeLength = 60, curSaveDelayTime = 0;
    bool isSavingData = false;

    void Started() override;
};

}  // namespace lamp
