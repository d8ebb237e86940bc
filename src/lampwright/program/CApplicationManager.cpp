/*
 * Sets up what holds for the whole run, such as the frame rate and the banner's language, then
 * watches the connection and writes the backend's time to the settings on each pause.
 */
#include "lampwright/program/CApplicationManager.h"

#include "engine/base/Application.h"
#include "engine/base/DateTime.h"
#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "engine/ui/Text.h"
#include "lampwright/data/charts/CStringManager.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CApplicationManager, Component, wifiObj, wifiText)

void CApplicationManager::Created() {
    Object().SurviveScenes();
    wifiText->text = device.Language() == CStringManager::Korean
                         ? "네트워크연결이 끊겨있습니다. \n 연결 확인 후 재접속하여주시기 바랍니다."
                         : "Network connection is lost.Please reconnect after checking the connection.";
    application.keepScreenOn = true;
    application.SetTargetFrameRate(60);
}

// Only ever switches the banner on. Nothing here hides it when the connection comes back.
void CApplicationManager::Frame() {
    if (!backend.IsReachable()) wifiObj->SetActive(true);
}

// The process may not run again after this call, so the answer is waited for, though never for long.
void CApplicationManager::Paused(bool on) {
    // The flag follows both directions, but only going into the pause asks for the time. Without a
    // readable answer the earlier stamp stays.
    isPaused = on;
    if (!on) return;
    const BackendAnswer answer = backend.Wait(ServerTime());
    if (!answer.success) return;
    if (const auto now = ParseDate(answer.body.value("utcTime", "")))
        settings.SetText("OFFLINE_REWARD", DateText(*now, "MM/dd/yyyy HH:mm:ss"));
}

}  // namespace lamp
