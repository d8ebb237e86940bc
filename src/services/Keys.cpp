#include "services/Keys.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Application.h"
#include "engine/base/Log.h"

namespace lamp {

Keys keys;

static std::filesystem::path TokenFile() {
    return application.DataFolder() / "token";
}

std::string Keys::Token() {
    std::string token;
    std::ifstream(TokenFile()) >> token;
    return token;
}

// The file is made anew under another name: the token is there whole or not at all, and nobody else ever
// could read it.
void Keys::StoreToken(const std::string& token) {
    if (token == Token()) return;
    const std::filesystem::path file = TokenFile(), fresh = file.string() + ".new";
    std::error_code error;
    std::filesystem::remove(fresh, error);
    const int handle = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL, 0600);
    const bool isWritten =
        handle >= 0 && write(handle, token.data(), token.size()) == static_cast<ssize_t>(token.size());
    if (handle >= 0) close(handle);
    if (isWritten) std::filesystem::rename(fresh, file, error);
    if (!isWritten || error) log.Error("the log-in cannot be kept: " + file.string());
}

}  // namespace lamp
