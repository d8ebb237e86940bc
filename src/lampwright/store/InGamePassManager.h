#pragma once
#include "engine/Component.h"

namespace lamp {

// Tells the battle scene that the passes are ready in it. How the player stands on them is CPassManager's.
class InGamePassManager : public Component {
 public:
    static Ref<InGamePassManager> Instance() { return instance; }

    Event<> OnChangePass;   // with each set-up
    Event<> OnInitialized;  // once

    bool Initialized() const { return isInitialized; }
    void Init();
    void Setup();

    void Created() override { instance = this; }

 private:
    bool isInitialized = false;
    inline static Ref<InGamePassManager> instance;
};

}  // namespace lamp
