#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

// The special event that is on now.
class CSpecialEventManager : public Singleton<CSpecialEventManager> {
 public:
    void Release() {}
    void CheckAndRefreshSpecialEvent() {}
};

}  // namespace lamp
