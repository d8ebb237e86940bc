#pragma once
#include "engine/Component.h"

namespace lamp {

// Gives, in the battle scene, what a phone's store was paid for while nobody waited: before the game was
// closed or killed, or too late for the screen that had asked.
class LatePurchases : public Component {
 public:
    void Started() override;
};

}  // namespace lamp
