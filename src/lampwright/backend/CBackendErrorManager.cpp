/*
 * Brings failures that the backend reports to the player in a popup that offers to quit. Init adds
 * the handlers, Frame polls, and the handlers end in ShowErrPopup. A login on another device also
 * halts the game and saves one last time.
 */
#include "lampwright/backend/CBackendErrorManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "services/BackendClient.h"
#include "services/BackendEvents.h"

namespace lamp {

DESCRIBE(CBackendErrorManager, Component)

void CBackendErrorManager::Init() {
    // To be called once the backend is initialised. A second call returns here, so that no handler
    // is added twice.
    if (std::exchange(isInitialized, true) || !backend.IsInitialised()) return;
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

void CBackendErrorManager::ShowErrPopup(const BackendAnswer& answer) {
    const std::string codes = Format("ErrCode : {0}\nStatusCode : {1}\nMsg : {2}", answer.errorCode,
                                     answer.statusCode, answer.message);
    CGameUtils::Debug_Log(codes);
    ShowErrPopup(codes);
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

void CBackendErrorManager::OnOtherDeviceLoginDetectedError() {
    // Time stands still behind the popup. The save is started as a routine, because it has to
    // outlast this call.
    clock.SetTimeScale(0);
    ShowErrPopup(Localized("Msg_AnotherPhone"));
    Start(SaveForTheLastTime());
}

// With all that this frame still brings. The backend allows it until the other game has loaded; from then on
// the account is played there.
Routine CBackendErrorManager::SaveForTheLastTime() {
    // Waits one frame, so that the save holds what the rest of this one changes.
    co_await NextFrame();
    // Must come before StopSaving, which ends the saving for good on this device.
    Records().SaveUserDatasImmediately(SaveDataType::All);
    Records().StopSaving();
    Game().gameType = GameType::Title;  // the battle scene stamps and saves as it ends
}

}  // namespace lamp
