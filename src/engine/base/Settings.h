#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <variant>

namespace lamp {

// The small store of local settings. It lives in memory, cheap enough for every frame and every hit; what
// changed reaches the disk at the end of its frame, whole or not at all. Log-in secrets and the device's
// identity are kept elsewhere, so RemoveAll never loses them.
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
    void Set(const std::string& key, Value value);

    std::map<std::string, Value> values;
    std::filesystem::path file;  // empty: kept in memory only
    bool changed = false;
};

extern Settings settings;

}  // namespace lamp
