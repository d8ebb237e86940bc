#pragma once
#include "engine/Component.h"

namespace lamp {

// Passes and how far the player is on them.
class CPassManager : public Component {
 public:
    void CheckAndAddPassProcess(int /*passType*/, double /*value*/) {}  // the passes are to come
    void Release() {}
};

CPassManager& Passes();

}  // namespace lamp
