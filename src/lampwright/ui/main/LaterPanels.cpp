#include "lampwright/ui/main/LaterPanels.h"

namespace lamp {

DESCRIBE(UIInGameAdBuffPanel, Component)
DESCRIBE(UIInGameChatPanel, Component)

}  // namespace lamp
