#include "lampwright/backend/CBackendErrorManager.h"

#include "engine/base/Clock.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "services/BackendClient.h"
#include "services/BackendEvents.h"

namespace lamp {

DESCRIBE(CBackendErrorManager, Component)

void CBackendErrorManager::Init() {
    if (std::exchange(bInitialzed, true) || !backend.IsInitialised()) return;
    backendErrors.isPolled = true;
    backendErrors.maintenance.Add(this, &CBackendErrorManager::OnMaintenanceError);
    backendErrors.tooManyRequests.Add(this, &CBackendErrorManager::OnTooManyRequestError);
    backendErrors.tooManyRequestsHere.Add(this, &CBackendErrorManager::OnTooManyRequestByLocalError);
    backendErrors.anotherDevice.Add(this, &CBackendErrorManager::OnOtherDeviceLoginDetectedError);
}

void CBackendErrorManager::Frame() {
    if (backend.IsInitialised()) backendErrors.Poll();
}

void CBackendErrorManager::ShowErrPopup(const std::string& context) {
    Game().AskToQuit(context, Localized("Name_Quit"));
}

void CBackendErrorManager::OnMaintenanceError() {
    ShowErrPopup(Localized("Msg_Maintenance"));
}
void CBackendErrorManager::OnTooManyRequestError() {
    ShowErrPopup(Localized("Msg_TooMuch"));
}
void CBackendErrorManager::OnTooManyRequestByLocalError() {
    ShowErrPopup(Localized("Msg_TooMuch2"));
}

// What is queued is saved once, which the backend allows until the other game has loaded. From then on the
// account is played there.
void CBackendErrorManager::OnOtherDeviceLoginDetectedError() {
    Records().SaveUserDatasImmediately(SaveDataType::All);
    Records().StopSaving();
    clock.SetTimeScale(0);
    ShowErrPopup(Localized("Msg_AnotherPhone"));
}

}  // namespace lamp
