#pragma once
#include <string>

#include "engine/Component.h"
#include "services/BackendClient.h"

namespace lamp {

// Puts a Google account in front of the backend's accounts: log-in, and linking a guest to it.
class CGoogleConnect : public Component {
 public:
    void InitGoogle() { googleToken.clear(); }
    void StartGoogleLogin(Action<bool> onComplete);
    const std::string& GetTokens() const { return googleToken; }
    void AuthorizeFederation(Action<BackendAnswer> complete);
    void ChangeCustomToFederation(Action<BackendAnswer> onComplete);
    void CheckUserAuthenticate(Action<BackendAnswer> complete);  // a failed answer without status: no sign-in
    std::string GetEmailId() const { return ""; }

    Action<bool> OnLoginComplete;

 private:
    std::string googleToken;
};

// The same for an Apple ID.
class CAppleConnect : public Component {
 public:
    void InitApple();
    void AppleLogin(Action<BackendAnswer> complete);
    void ChangeCustomToFederation(Action<BackendAnswer> complete);
    void CheckUserAuthenticate(Action<BackendAnswer> complete);
    const std::string& GetEmailId() const { return email; }
    const std::string& GetToken() const { return appleToken; }

 private:
    void SignInFirst(std::function<void()> next, std::function<void()> failed);
    std::string appleToken, email;
};

class CFacebookConnect : public Component {
 public:
    void initFacebook() {}
};

}  // namespace lamp
