/*
 * Opens the backend client and, once that succeeds, starts the dependent managers one after
 * another and raises OnInitialized. If the client cannot be opened, none of them is started and
 * the player is asked to quit. The two sign-in components are fetched in Created, and log-in by a
 * stored token goes through the same client.
 */
#include "lampwright/backend/CBackendManager.h"

#include "engine/base/Log.h"
#include "lampwright/backend/CBackendErrorManager.h"
#include "lampwright/backend/CBackendNotificationManager.h"
#include "lampwright/backend/World.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/records/FileFaultText.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/social/CBackendPostManager.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CBackendManager, Component)

void CBackendManager::Created() {
    Singleton::Created();
    // HandleInitializedComplete uses GoogleConnect without a check, so Created has to run before
    // Init.
    GoogleConnect = GetOrAdd<CGoogleConnect>();
    AppleConnect = GetOrAdd<CAppleConnect>();
}

bool CBackendManager::IsInitialized() const {
    return backend.IsInitialised();
}

void CBackendManager::Init() {
    // Init on an open client skips the opening but runs the completion again, so each manager
    // started there must bear a repeated Init.
    if (IsInitialized()) return HandleInitializedComplete();
    backend.Initialise(OpenWorld(), [this](const BackendAnswer& answer) {
        if (answer.success) return HandleInitializedComplete();
        log.Error("the backend cannot be opened: " + answer.message);
        // An empty fault text means FileFaultText has nothing to say about this answer; the player
        // then sees the answer's own message.
        const std::string fault = FileFaultText(answer);
        Game().AskToQuit(fault.empty() ? answer.message : fault, "OK");
    });
}

// The order is fixed; each service begins once only.
void CBackendManager::HandleInitializedComplete() {
    CBackendErrorManager::Instance()->Init();
    CBackendRankingManager::Instance()->Init();
    CBackendNotificationManager::Instance()->Init();
    CBackendPostManager::Instance()->Init();
    CBackendGuildManager::Instance()->Init();
    GoogleConnect->InitGoogle();
    // Raised last, so that listeners find the managers above already started.
    OnInitialized.RaiseOnce();
}

void CBackendManager::TokenLogin(Action<BackendAnswer> complete) {
    backend.Send(
        LogInWithToken(), [complete](const BackendAnswer& answer) { complete(answer); }, this);
}

void CBackendManager::Frame() {
    backend.Poll();
}

}  // namespace lamp
