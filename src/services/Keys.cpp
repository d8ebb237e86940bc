/*
 * Keeps the log-in token in a file that is read anew at each call, so no copy in memory can go
 * stale.
 */
#include "services/Keys.h"

#include "engine/base/Application.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace lamp {

Keys keys;

static std::filesystem::path TokenFile() {
    return application.DataFolder() / "token";
}

std::string Keys::Token() {
    return Trimmed(ReadWhole(TokenFile()).value_or(""));
}

// An unchanged token is not written again.
void Keys::StoreToken(const std::string& token) {
    if (token != Token() && !WriteForGood(TokenFile(), token))
        log.Error("the log-in cannot be kept: " + TokenFile().string());
}

}  // namespace lamp
