/*
 * Takes the frame time off the picture's opacity while the flag is set, and clears the flag at
 * zero.
 */
#include "lampwright/battle/Dissolve.h"

#include <algorithm>

#include "engine/base/Clock.h"

namespace lamp {

DESCRIBE(Dissolve, Component)
OPTIONAL_FIELDS(Dissolve, isDissolving)

void Dissolve::Frame() {
    if (!isDissolving) return;
    fade = std::max(fade - clock.FrameTime(), 0.f);
    isDissolving = fade > 0;
    Get<SpriteRenderer>()->colour.a = fade;
}

}  // namespace lamp
