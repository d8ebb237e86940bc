#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

// The anniversary event.
class CAnniversaryEventManager : public Singleton<CAnniversaryEventManager> {
 public:
    void Release() {}
};

}  // namespace lamp
