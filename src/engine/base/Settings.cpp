/*
 * Keeps settings in a map and writes them to a JSON file merged with what the file then holds.
 * Each real change notes its key and sets isDue; Flush acts on that and lets Write put only the
 * noted keys over the file's own. RemoveAll sets isWiped instead, which makes the next write
 * ignore the file's values. Without a file name nothing reaches the disk.
 */
#include "engine/base/Settings.h"

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace lamp {

Settings settings;

// Whole numbers are integers and the others floats; a float that is whole keeps its point in the file.
std::optional<Settings::Values> Settings::Read(const std::filesystem::path& file) {
    // Parsing without exceptions yields a discarded value for broken text, which is no object; so
    // a missing, empty or damaged file gives none.
    const Json read = Json::parse(ReadWhole(file).value_or(""), nullptr, false);
    if (!read.is_object()) return {};
    Values values;
    for (const auto& [key, value] : read.items()) {
        if (value.is_number_integer())
            values[key] = value.get<int>();
        else if (value.is_number())
            values[key] = value.get<float>();
        else if (value.is_string())
            values[key] = value.get<std::string>();
    }
    return values;
}

// Everything from the earlier file is dropped, changes not yet flushed included, so Close must
// come first if they matter.
void Settings::Open(const std::filesystem::path& from) {
    *this = {};
    file = from;
    std::error_code ignored;
    if (!std::filesystem::exists(file, ignored)) return;
    if (auto read = Read(file))
        values = std::move(*read);
    else
        log.Warning("the settings cannot be read and start afresh: " + file.string());
}

void Settings::Close() {
    // Flush needs the file name, so it goes before the clearing.
    Flush();
    file.clear();
}

bool Settings::Has(const std::string& key) const {
    return values.contains(key);
}

template <class T>
static T ValueOf(const auto& values, const std::string& key, const T& otherwise) {
    const auto found = values.find(key);
    // get_if gives null when the value has another type.
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : otherwise;
}

int Settings::GetInt(const std::string& key, int otherwise) const {
    return ValueOf<int>(values, key, otherwise);
}
float Settings::GetFloat(const std::string& key, float otherwise) const {
    return ValueOf<float>(values, key, otherwise);
}
std::string Settings::GetText(const std::string& key, const std::string& otherwise) const {
    return ValueOf<std::string>(values, key, otherwise);
}

void Settings::Change(const std::string& key) {
    changed.insert(key);
    isDue = true;
}

void Settings::Set(const std::string& key, Value value) {
    const auto [place, isNew] = values.try_emplace(key, value);
    // An equal value causes no write. The type counts too: the integer 1 replaced by the float 1
    // is a change.
    if (!isNew && place->second == value) return;
    place->second = std::move(value);
    Change(key);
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
    // The key is noted although its value is gone; that is how Write learns to take it out of the
    // file.
    if (values.erase(key) > 0) Change(key);
}

void Settings::RemoveAll() {
    values.clear();
    // The wipe covers all earlier changes; keys set from now on are noted anew and survive it.
    changed.clear();
    isDue = isWiped = true;
}

// What cannot be written now goes with the next change.
void Settings::Flush() {
    // isDue falls even if the write fails, so a disk that refuses is not tried again in every
    // frame; changed and isWiped stay for the next attempt.
    if (!std::exchange(isDue, false) || file.empty()) return;
    const bool isWritten = Write();
    if (isWritten) {
        changed.clear();
        isWiped = false;
    } else if (!isRefused) {
        // Reported once for a row of failures; a write that succeeds arms it again.
        log.Error("the settings cannot be written: " + file.string());
    }
    isRefused = !isWritten;
}

bool Settings::Write() const {
    // Held over both reading and writing, or a change that another window saves in between would
    // be lost.
    const FolderLock lock(file.parent_path());
    std::error_code ignored;
    // A folder with the file's name would make the final rename fail, so it is moved aside.
    if (std::filesystem::is_directory(file, ignored))
        std::filesystem::rename(file, file.string() + ".folder", ignored);
    // Starts from the file and not from memory: if this window changed one key and another window
    // a second, both remain.
    Values kept = isWiped ? Values() : Read(file).value_or(Values());
    for (const std::string& key : changed) {
        kept.erase(key);
        // A removed key is not in values, so for it the erase above is all.
        if (const auto own = values.find(key); own != values.end()) kept.insert(*own);
    }
    Json all = Json::object();
    for (const auto& [key, value] : kept) std::visit([&, &key = key](const auto& v) { all[key] = v; }, value);
    // The replace handler puts a substitute character for bytes that are not valid UTF-8, where
    // dump would otherwise throw.
    return WriteWhole(file, all.dump(1, ' ', false, Json::error_handler_t::replace) + '\n');
}

}  // namespace lamp
