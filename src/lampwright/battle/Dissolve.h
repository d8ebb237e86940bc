#pragma once
#include "engine/drawing/SpriteRenderer.h"

namespace lamp {

// Lets the picture beside it vanish within a second, from when it is told to.
class Dissolve : public Component {
 public:
    bool isDissolving = false;
    float fade = 1;  // what is left of it

    void Frame() override;
};

}  // namespace lamp
