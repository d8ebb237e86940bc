#pragma once
#include "engine/Component.h"

namespace lamp {

// What the player owns: goods, items, skills and partners.
class CItemManager : public Component {
 public:
    void Release() {}
};

}  // namespace lamp
