#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

struct CEventData;

// The special event that is on now.
class CSpecialEventManager : public Singleton<CSpecialEventManager> {
 public:
    const CEventData* curEventData = nullptr;  // none: no event is on

    void Release() {}
    void CheckAndRefreshSpecialEvent() {}
};

}  // namespace lamp
