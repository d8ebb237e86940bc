#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

// Opens the backend client and polls it every frame.
class CBackendManager : public Singleton<CBackendManager> {
 public:
    Event<> OnInitialized;

    void Init();
    bool IsInitialzed() const { return bInitialized; }

    void Frame() override;

 private:
    bool bInitialized = false;
};

}  // namespace lamp
