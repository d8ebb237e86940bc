#pragma once
#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <variant>

namespace lamp {

// The small store of local settings. It lives in memory, cheap enough for every frame and every hit; what
// changed reaches the disk at the end of its frame, whole or not at all. Two windows may share a file: each
// writes what it has changed itself. Log-in secrets and the device's identity are kept elsewhere, so
// RemoveAll never loses them.
class Settings {
 public:
    void Open(const std::filesystem::path& file);  // an unreadable file counts as empty
    void Close();                                  // flushes; from then on nothing is written

    bool Has(const std::string& key) const;
    // A value of another type reads as the default.
    int GetInt(const std::string& key, int otherwise = 0) const;
    float GetFloat(const std::string& key, float otherwise = 0) const;
    std::string GetText(const std::string& key, const std::string& otherwise = {}) const;
    void SetInt(const std::string& key, int value);
    void SetFloat(const std::string& key, float value);
    void SetText(const std::string& key, const std::string& value);
    void Remove(const std::string& key);
    void RemoveAll();
    void Flush();

 private:
    using Value = std::variant<int, float, std::string>;
    using Values = std::map<std::string, Value>;
    static std::optional<Values> Read(const std::filesystem::path& file);
    void Set(const std::string& key, Value value);
    void Change(const std::string& key);
    bool Write() const;

    Values values;
    std::filesystem::path file;     // empty: kept in memory only
    std::set<std::string> changed;  // and not written yet
    bool isDue = false, isWiped = false, isRefused = false;
};

extern Settings settings;

}  // namespace lamp
