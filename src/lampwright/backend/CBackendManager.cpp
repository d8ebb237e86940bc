#include "lampwright/backend/CBackendManager.h"

#include "engine/base/Log.h"
#include "lampwright/program/World.h"
#include "services/BackendClient.h"

namespace lamp {

DESCRIBE(CBackendManager, Component)

void CBackendManager::Init() {
    const auto finish = [this](const BackendAnswer& answer) {
        bInitialized = answer.success;
        if (answer.success)
            OnInitialized.Raise();
        else
            log.Error("the backend cannot be opened: " + answer.message);
    };
    if (backend.IsInitialised())
        finish(BackendAnswer::Done());
    else
        backend.Initialise(OpenWorld(), finish);
}

void CBackendManager::Frame() {
    backend.Poll();
}

}  // namespace lamp
