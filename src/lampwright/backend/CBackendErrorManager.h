#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

struct BackendAnswer;

// Failures that concern the whole game: the player reads what happened, and the only button quits.
class CBackendErrorManager : public Singleton<CBackendErrorManager> {
 public:
    bool isInitialized = false;

    void Init();
    void ShowErrPopup(const std::string& context);
    void ShowErrPopup(const BackendAnswer& answer);  // with the codes that support asks for

    void OnMaintenanceError();
    void OnTooManyRequestError();
    void OnTooManyRequestByLocalError();
    void OnOtherDeviceLoginDetectedError();

    void Frame() override;

 private:
    Routine SaveForTheLastTime();
};

}  // namespace lamp
