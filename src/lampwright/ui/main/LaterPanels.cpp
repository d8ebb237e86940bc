/*
 * Describes the chat panel as a component without fields to fill.
 */
#include "lampwright/ui/main/LaterPanels.h"

namespace lamp {

DESCRIBE(UIInGameChatPanel, Component)

}  // namespace lamp
