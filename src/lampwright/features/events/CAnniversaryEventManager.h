#pragma once
#include "lampwright/core/Singleton.h"
#include "lampwright/types/QuestTypes.h"

namespace lamp {

// The anniversary event.
class CAnniversaryEventManager : public Singleton<CAnniversaryEventManager> {
 public:
    void Release() {}
    void CheckAndAddQuest(ProgressType, int /*progressId*/, double /*value*/) {}  // its quests are to come
};

}  // namespace lamp
