#include "lampwright/battle/Dissolve.h"

#include <algorithm>

#include "engine/Input.h"
#include "engine/base/Clock.h"

namespace lamp {

DESCRIBE(Dissolve, Component)

void Dissolve::Frame() {
    if (input.SpaceDown()) isDissolving = true;
    if (isDissolving) fade = std::max(fade - clock.FrameTime(), 0.f);
    if (fade == 0) isDissolving = false;
    Get<SpriteRenderer>()->colour.a = fade;
}

}  // namespace lamp
