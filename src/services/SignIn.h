#pragma once
#include <functional>
#include <string>

#include "services/Identity.h"

namespace lamp {

// The sign-in services of Google and Apple. On the desktop they are off until "googleSignIn" or "appleSignIn"
// is switched on in services.json; then a stand-in asks the player, who may cancel. Tokens are never logged.
class SignIn {
 public:
    void Google(std::function<void(bool success, const std::string& error, const std::string& token)> done);
    void Apple(
        std::function<void(const std::string& error, const std::string& token, const std::string& email)>
            done);

    // Who signs in: a test names him. Otherwise it is one person for each device.
    Identity person;

 private:
    void Ask(const char* setting, const std::string& name,
             std::function<void(const std::string& error, const Identity& identity)> done);
};

extern SignIn signIn;

}  // namespace lamp
