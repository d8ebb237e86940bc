/*
 * Settles the folder for the program's own data and hands addresses and copied text to the
 * desktop. The folder's path is worked out on first use and then kept, so another one should be
 * set before anything asks for it.
 */
#include "engine/base/Application.h"

#include <SDL.h>
#include <spawn.h>

#include <array>
#include <cstdlib>
#include <thread>

#include <sys/wait.h>

#include "engine/base/Log.h"

extern char** environ;

namespace lamp {

Application application;

std::string Application::Version() const {
    return LAMPWRIGHT_VERSION;
}

const std::filesystem::path& Application::DataFolder() {
    // An empty XDG_DATA_HOME counts as unset; with HOME=/home/a the result is then
    // /home/a/.local/share/lampwright.
    if (dataFolder.empty()) {
        const char* own = std::getenv("XDG_DATA_HOME");
        const char* home = std::getenv("HOME");
        const std::filesystem::path shared = own && *own
                                                 ? std::filesystem::path(own)
                                                 : std::filesystem::path(home ? home : ".") / ".local/share";
        dataFolder = shared / "lampwright";
    }
    // Done on every call, so a folder deleted meanwhile comes back; on failure the path is
    // returned all the same.
    std::error_code error;
    std::filesystem::create_directories(dataFolder, error);
    if (error) log.Error("the folder cannot be made: " + dataFolder.string());
    return dataFolder;
}

bool Application::OpenUrl(const std::string& address) {
    const auto starts = [&](std::string_view scheme) { return address.starts_with(scheme); };
    if (!starts("https://") && !starts("http://") && !starts("mailto:")) {
        log.Warning("this address is not opened: " + address);
        return false;
    }
    std::string program = "xdg-open", target = address;
    std::array<char*, 3> arguments{program.data(), target.data(), nullptr};
    pid_t process = 0;
    if (posix_spawnp(&process, program.c_str(), nullptr, nullptr, arguments.data(), environ) != 0)
        return false;
    // Somebody has to wait for the ended process, or it stays a zombie; a thread does it so that
    // no frame is held up.
    std::thread([process] { waitpid(process, nullptr, 0); }).detach();
    return true;
}

void Application::CopyText(const std::string& text) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

}  // namespace lamp
