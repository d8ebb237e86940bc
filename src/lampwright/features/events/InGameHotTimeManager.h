#pragma once
#include "engine/Component.h"
#include "lampwright/features/events/HotTime.h"

namespace lamp {

// The golden hours of the battle scene, and whether the hero has their blessing. The button on the main
// screen gives it to him and takes it away.
class InGameHotTimeManager : public Component {
 public:
    static Ref<InGameHotTimeManager> Instance() { return instance; }

    HotTime hotTime;
    bool isHotTimeBuffActive = false;

    bool IsActiveHotTimeBuff() const { return isHotTimeBuffActive; }
    void Setup() { hotTime = HotTime::Next(); }

    void Created() override { instance = this; }

 private:
    inline static Ref<InGameHotTimeManager> instance;
};

}  // namespace lamp
