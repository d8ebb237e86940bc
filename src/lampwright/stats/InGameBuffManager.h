#pragma once
#include "engine/Component.h"

namespace lamp {

// Sums every source of the hero's strength, once for each battle scene.
class InGameBuffManager : public Component {
 public:
    static Ref<InGameBuffManager> Instance() { return instance; }

    Event<double, double> OnChangeCombatPower;  // the new combat power, then the previous one

    void Created() override { instance = this; }

 private:
    inline static Ref<InGameBuffManager> instance;
};

}  // namespace lamp
