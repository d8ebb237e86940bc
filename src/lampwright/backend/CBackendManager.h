#pragma once
#include "lampwright/backend/CFederationConnect.h"
#include "lampwright/core/Singleton.h"

namespace lamp {

// Owns the connection to the backend: opens the client, brings up what depends on it, and polls it every
// frame, so that every reply reaches the game in this manager's frame.
class CBackendManager : public Singleton<CBackendManager> {
 public:
    Ref<CGoogleConnect> GoogleConnect;
    Ref<CAppleConnect> AppleConnect;
    bool isLogin = false;
    Event<> OnInitialized;  // once; who comes later asks IsInitialized

    bool IsInitialized() const;
    void Init();
    void TokenLogin(Action<BackendAnswer> complete);
    bool isCustomUser() const { return false; }
    void refreshToken() {}

    void Created() override;
    void Frame() override;

 private:
    void HandleInitializedComplete();
};

}  // namespace lamp
