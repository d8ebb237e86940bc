#pragma once
#include "engine/Component.h"

namespace lamp {

// The root of the battle's heads-up display.
class InGamePanel : public Component {
 public:
    void Setup() {}
};

}  // namespace lamp
