#include "engine/base/Settings.h"

#include <fstream>

#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace lamp {

Settings settings;

// Whole numbers are integers and the others floats; a float that is whole keeps its point in the file.
void Settings::Open(const std::filesystem::path& from) {
    file = from;
    values.clear();
    changed = false;
    std::ifstream stream(file);
    if (!stream) return;
    const Json read = Json::parse(stream, nullptr, false);
    if (!read.is_object()) {
        log.Warning("the settings cannot be read and start afresh: " + file.string());
        return;
    }
    for (const auto& [key, value] : read.items()) {
        if (value.is_number_integer())
            values[key] = value.get<int>();
        else if (value.is_number())
            values[key] = value.get<float>();
        else if (value.is_string())
            values[key] = value.get<std::string>();
    }
}

void Settings::Close() {
    Flush();
    file.clear();
}

bool Settings::Has(const std::string& key) const {
    return values.contains(key);
}

template <class T>
static T Read(const auto& values, const std::string& key, const T& otherwise) {
    const auto found = values.find(key);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : otherwise;
}

int Settings::GetInt(const std::string& key, int otherwise) const {
    return Read<int>(values, key, otherwise);
}
float Settings::GetFloat(const std::string& key, float otherwise) const {
    return Read<float>(values, key, otherwise);
}
std::string Settings::GetText(const std::string& key, const std::string& otherwise) const {
    return Read<std::string>(values, key, otherwise);
}

void Settings::Set(const std::string& key, Value value) {
    const auto [place, isNew] = values.try_emplace(key, value);
    if (!isNew && place->second == value) return;
    place->second = std::move(value);
    changed = true;
}

void Settings::SetInt(const std::string& key, int value) {
    Set(key, value);
}
void Settings::SetFloat(const std::string& key, float value) {
    Set(key, value);
}
void Settings::SetText(const std::string& key, const std::string& value) {
    Set(key, value);
}
void Settings::Remove(const std::string& key) {
    changed |= values.erase(key) > 0;
}

void Settings::RemoveAll() {
    changed |= !values.empty();
    values.clear();
}

void Settings::Flush() {
    if (!std::exchange(changed, false) || file.empty()) return;
    Json all = Json::object();
    for (const auto& [key, value] : values)
        std::visit([&, &key = key](const auto& v) { all[key] = v; }, value);
    const std::filesystem::path fresh = file.string() + ".new";
    std::ofstream stream(fresh, std::ios::trunc);
    stream << all.dump(1, ' ', false, Json::error_handler_t::replace) << '\n';
    stream.close();
    std::error_code error;
    if (stream) std::filesystem::rename(fresh, file, error);
    if (!stream || error) log.Error("the settings cannot be written: " + file.string());
}

}  // namespace lamp
