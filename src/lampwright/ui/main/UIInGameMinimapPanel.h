#pragma once
#include <vector>

#include "engine/ui/Controls.h"

namespace lamp {

// The field from above: where the hero stands, and whom he has yet to fight.
class UIInGameMinimapPanel : public Component {
 public:
    Ref<Image> heroImage;
    std::vector<Ref<Image>> monsterImages;

    void LateFrame() override;

 private:
    float untilDrawn = 0;  // seconds
};

}  // namespace lamp
