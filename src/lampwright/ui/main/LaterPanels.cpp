#include "lampwright/ui/main/LaterPanels.h"

namespace lamp {

DESCRIBE(UIInGameAdBuffPanel, Component)

}  // namespace lamp
