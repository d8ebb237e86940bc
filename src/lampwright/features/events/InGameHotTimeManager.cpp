/*
 * Holds only the component's DESCRIBE entry, as its methods are inline.
 */
#include "lampwright/features/events/InGameHotTimeManager.h"

namespace lamp {

DESCRIBE(InGameHotTimeManager, Component)

}  // namespace lamp
