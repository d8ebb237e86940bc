#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"

namespace lamp {

class Player;

// Fills until the hero's fever breaks out, and empties while it burns.
class UIInGameFeverPanel : public Component {
 public:
    Ref<Image> feverGaugeImage;
    Ref<Text> feverGaugeText;
    Ref<Player> player;

    void Setup();
    void HandleChangeFeverGauge();
};

}  // namespace lamp
