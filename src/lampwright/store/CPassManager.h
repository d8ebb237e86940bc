#pragma once
#include "engine/Component.h"

namespace lamp {

// Passes and how far the player is on them.
class CPassManager : public Component {
 public:
    void Release() {}
};

}  // namespace lamp
