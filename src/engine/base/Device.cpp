/*
 * Tells what the machine is: its identity, model, system, language and network addresses. The
 * identity is made once and kept both in memory and in a file of the application's data folder;
 * the rest is asked of the system on each call, unless a language has been set.
 */
#include "engine/base/Device.h"

#include <arpa/inet.h>
#include <fmt/core.h>
#include <ifaddrs.h>
#include <netinet/in.h>
#include <sys/utsname.h>

#include <cstdlib>
#include <fstream>

#include "engine/base/Application.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"

namespace lamp {

Device device;

// The first of two windows that start at once makes it.
const std::string& Device::Id() {
    if (!id.empty()) return id;
    const std::filesystem::path file = application.DataFolder() / "device";
    // Held until the return, so that reading, making and writing are one step. If the file were
    // read before locking, two processes could both find none and each make its own.
    const FolderLock lock(file.parent_path());
    const std::string kept = Trimmed(ReadWhole(file).value_or(""));
    constexpr size_t length = 32;
    // The newline written below must be trimmed off before measuring, and Secret has to give
    // exactly this length, or the next start would take the file for damaged.
    if (kept.size() == length) return id = kept;
    id = Secret();
    std::error_code ignored;
    if (std::filesystem::exists(file, ignored)) {
        log.Warning("the device's identity is damaged and made anew: " + file.string());
        std::filesystem::rename(file, file.string() + ".damaged", ignored);
    }
    // Even when this fails the new identity is returned and lasts until the program ends.
    if (!WriteForGood(file, id + '\n')) log.Error("the device's identity cannot be kept: " + file.string());
    return id;
}

std::string Device::Model() const {
    std::string model;
    // If the file is missing or cannot be read, the text stays empty and "Desktop" stands in.
    std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
    return model.empty() ? "Desktop" : model;
}

std::string Device::SystemText() const {
    utsname names{};
    uname(&names);
    return fmt::format("{} {}", names.sysname, names.release);
}

int Device::Language() const {
    if (language) return *language;
    std::string_view name;
    // The first variable that is set and not empty wins, in this order.
    for (const char* variable : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(variable); value && *value && name.empty()) name = value;
    // Searched from the top by how the name starts, so "zh_TW" must stand before "zh":
    // "zh_TW.UTF-8" gives 41, a bare "zh" gives 6.
    static constexpr std::pair<std::string_view, int> known[] = {{"zh_CN", 40}, {"zh_SG", 40}, {"zh_TW", 41},
                                                                 {"zh_HK", 41}, {"zh", 6},     {"en", 10},
                                                                 {"id", 20},    {"ja", 22},    {"ko", 23}};
    for (const auto& [start, number] : known)
        if (name.starts_with(start)) return number;
    if (name.size() < 2 || name.starts_with("C") || name.starts_with("POSIX")) return 10;
    // Gives each pair of small letters a number of its own, from 100 on and so clear of the table:
    // "de" is 100 + 3 * 26 + 4 = 182.
    return 100 + (name[0] - 'a') * 26 + (name[1] - 'a');
}

std::vector<std::string> Device::Ipv4Addresses() const {
    std::vector<std::string> addresses;
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return addresses;
    for (const ifaddrs* at = first; at; at = at->ifa_next) {
        // An interface may have no address at all, so the pointer is tested before its family is
        // read.
        if (!at->ifa_addr || at->ifa_addr->sa_family != AF_INET) continue;
        char text[INET_ADDRSTRLEN] = "";
        inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(at->ifa_addr)->sin_addr, text, sizeof text);
        addresses.emplace_back(text);
    }
    freeifaddrs(first);
    return addresses;
}

}  // namespace lamp
