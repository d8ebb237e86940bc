#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

DESCRIBE(InGamePanel, Component, JoystickController, InGameGaugeBarPanel)

}  // namespace lamp
