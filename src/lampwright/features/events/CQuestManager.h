#pragma once
#include "engine/Component.h"

namespace lamp {

// Guide quests and missions.
class CQuestManager : public Component {
 public:
    void Release() {}
};

}  // namespace lamp
