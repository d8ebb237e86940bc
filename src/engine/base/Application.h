#pragma once
#include <atomic>
#include <filesystem>
#include <string>

namespace lamp {

// What the program is and may ask of the system around it.
class Application {
 public:
    bool runInBackground = false;
    bool keepScreenOn = false;

    void Quit() { hasToQuit = true; }  // after the running frame
    bool HasToQuit() const { return hasToQuit; }
    void Reopen() { hasToQuit = false; }

    void SetTargetFrameRate(int rate) { targetFrameRate = rate; }
    int TargetFrameRate() const { return targetFrameRate; }

    std::string Version() const;  // "1.2.3"
    bool IsDevelopmentBuild() const { return isDevelopmentBuild; }
    void SetDevelopmentBuild(bool on) { isDevelopmentBuild = on; }

    // Holds the settings, the device's identity and what the services keep; made on first use.
    const std::filesystem::path& DataFolder();
    void SetDataFolder(std::filesystem::path folder) { dataFolder = std::move(folder); }

    // Web and mail addresses only, and never through a shell.
    bool OpenUrl(const std::string& address);
    void CopyText(const std::string& text);

 private:
    std::filesystem::path dataFolder;
    int targetFrameRate = 60;
    bool isDevelopmentBuild = false;
    std::atomic<bool> hasToQuit = false;  // a signal may set it
};

extern Application application;

}  // namespace lamp
