#pragma once
#include "engine/Component.h"
#include "lampwright/ui/main/JoystickController.h"
#include "lampwright/ui/main/UIInGameGaugeBarPanel.h"

namespace lamp {

// The root of the battle's heads-up display: whoever needs one of its panels reaches it here.
class InGamePanel : public Component {
 public:
    Ref<lamp::JoystickController> JoystickController;
    Ref<UIInGameGaugeBarPanel> InGameGaugeBarPanel;

    void Setup() {}
    void SetupChatPanel() {}
};

}  // namespace lamp
