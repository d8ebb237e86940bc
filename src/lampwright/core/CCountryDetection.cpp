/*
 * Asks one web service for the device's public address and a second one for the country of that
 * address. GetCountryCode starts the chain, and its answer leads to Locate, whose answer fills
 * CountryInfo. Both answers arrive in callbacks, so the code is not there yet when GetCountryCode
 * returns.
 */
#include "lampwright/core/CCountryDetection.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "services/ServiceSettings.h"
#include "services/WebClient.h"

namespace lamp {

DESCRIBE(CCountryDetection, Component)

void CCountryDetection::GetCountryCode() {
    const Ref<CCountryDetection> self(this);
    web.Get(serviceSettings.Text("addressEcho"), "", {}, [self](const WebAnswer& answer) {
        if (!answer.error.empty()) return log.Message("no public address: " + answer.error);
        if (self) self->Locate(Trimmed(answer.text));
    });
}

// The answer becomes part of the next request, so it has to be an address and nothing else.
void CCountryDetection::Locate(const std::string& address) {
    // Lets through the characters of IPv4 and IPv6 addresses; a slash or question mark, which
    // would change the request's path, is refused.
    if (address.empty() || address.find_first_not_of("0123456789abcdefABCDEF.:") != std::string::npos)
        return log.Message("no public address: not understood");
    const Ref<CCountryDetection> self(this);
    web.Get(serviceSettings.Text("addressLocation"), "json/" + address, {}, [self](const WebAnswer& answer) {
        // Parsing without exceptions turns broken text into a value that is no object, so it ends
        // in the same message as a missing code.
        const Json found = answer.error.empty() ? Json::parse(answer.text, nullptr, false) : Json();
        const auto code = found.is_object() ? found.find("country_code") : found.end();
        if (code == found.end() || !code->is_string())
            return log.Message("Failed to get country information");
        if (self) self->CountryInfo.country_code = code->get<std::string>();
        log.Message("Detected country code: " + code->get<std::string>());
    });
}

}  // namespace lamp
