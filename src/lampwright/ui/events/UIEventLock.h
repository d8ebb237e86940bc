#pragma once
#include "engine/ui/Controls.h"

namespace lamp {

struct CEventData;

// Lies over an event's screen before it begins and after its end, and says so.
//     <UIEventLock id="lockPanel"/>
class UIEventLock : public Component {
 public:
    Ref<Text> lockText;

    void Show(const CEventData& event);
};

}  // namespace lamp
