#pragma once
#include "lampwright/core/Singleton.h"
#include "lampwright/types/QuestTypes.h"

namespace lamp {

struct CEventData;

// The special event that is on now.
class CSpecialEventManager : public Singleton<CSpecialEventManager> {
 public:
    const CEventData* curEventData = nullptr;  // none: no event is on

    void Release() {}
    void CheckAndAddQuest(ProgressType, int /*progressId*/, double /*value*/) {}  // its quests are to come
    void CheckAndRefreshSpecialEvent() {}
};

}  // namespace lamp
