#include "services/SignIn.h"

#include "engine/base/Device.h"
#include "services/Later.h"
#include "services/ServiceSettings.h"
#include "services/StandInPanel.h"

namespace lamp {

SignIn signIn;

std::string TokenFor(const Identity& identity) {
    return identity.id + "\n" + identity.email;
}

Identity IdentityOf(const std::string& token) {
    const size_t end = token.find('\n');
    return end == std::string::npos ? Identity{token, ""}
                                    : Identity{token.substr(0, end), token.substr(end + 1)};
}

void SignIn::Google(std::function<void(bool, const std::string&, const std::string&)> done) {
    Ask("googleSignIn", "Google",
        [done = std::move(done)](const std::string& error, const Identity& identity) {
            done(error.empty(), error, error.empty() ? TokenFor(identity) : "");
        });
}

void SignIn::Apple(std::function<void(const std::string&, const std::string&, const std::string&)> done) {
    Ask("appleSignIn", "Apple", [done = std::move(done)](const std::string& error, const Identity& identity) {
        done(error, error.empty() ? TokenFor(identity) : "", identity.email);
    });
}

void SignIn::Ask(const char* setting, const std::string& name,
                 std::function<void(const std::string&, const Identity&)> done) {
    if (!serviceSettings.IsOn(setting))
        return CallLater(0, [done = std::move(done)] { done("sign-in is switched off", {}); });
    const Identity who =
        person.id.empty() ? Identity{device.Id().substr(0, 12), "player@example.org"} : person;
    StandInPanel::Ask(
        {"StandIn_" + name, "Name_Login", "Name_Cancle"},
        [who, done = std::move(done)](bool yes) { done(yes ? "" : "cancelled", yes ? who : Identity{}); });
}

}  // namespace lamp
