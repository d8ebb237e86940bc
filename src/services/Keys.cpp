#include "services/Keys.h"

#include <fcntl.h>
#include <fmt/core.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <random>

#include "engine/base/Application.h"
#include "engine/base/Log.h"

namespace lamp {

Keys keys;

std::string Keys::Read(const char* name) {
    std::string secret;
    std::ifstream(application.DataFolder() / name) >> secret;
    return secret;
}

void Keys::Write(const char* name, const std::string& secret) {
    const std::filesystem::path file = application.DataFolder() / name, fresh = file.string() + ".new";
    const int handle = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC, S_IRUSR | S_IWUSR);
    const bool isWritten =
        handle >= 0 && write(handle, secret.data(), secret.size()) == static_cast<ssize_t>(secret.size());
    if (handle >= 0) close(handle);
    std::error_code error;
    if (isWritten) std::filesystem::rename(fresh, file, error);
    if (!isWritten || error) log.Error("a key cannot be kept: " + file.string());
}

std::string Keys::GuestKey() {
    std::string key = Read("guest");
    if (!key.empty()) return key;
    std::random_device source;
    for (int i = 0; i < 8; ++i) key += fmt::format("{:08x}", source());
    Write("guest", key);
    return key;
}

std::string Keys::Token() {
    return Read("token");
}

void Keys::StoreToken(const std::string& token) {
    if (token != Token()) Write("token", token);
}

}  // namespace lamp
