#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

// Failures that concern the whole game: the player reads what happened, and the only button quits.
class CBackendErrorManager : public Singleton<CBackendErrorManager> {
 public:
    bool isInitialized = false;

    void Init();
    void ShowErrPopup(const std::string& context);

    void OnMaintenanceError();
    void OnTooManyRequestError();
    void OnTooManyRequestByLocalError();
    void OnOtherDeviceLoginDetectedError();

    void Frame() override;

 private:
    Routine SaveForTheLastTime();
};

}  // namespace lamp
