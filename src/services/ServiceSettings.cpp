#include "services/ServiceSettings.h"

#include "engine/base/Application.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace lamp {

ServiceSettings serviceSettings;

const Json* ServiceSettings::Find(const std::string& key) {
    if (values.is_null()) {
        values = Json::object();
        const std::filesystem::path file = application.DataFolder() / "services.json";
        if (std::error_code ignored; std::filesystem::exists(file, ignored)) {
            Json read = Json::parse(ReadWhole(file).value_or(""), nullptr, false);
            if (read.is_object())
                values = std::move(read);
            else
                log.Error("services.json is no JSON object and counts as empty");
        }
    }
    const auto found = values.find(key);
    return found == values.end() ? nullptr : &*found;
}

std::string ServiceSettings::Text(const std::string& key) {
    const Json* value = Find(key);
    return value && value->is_string() ? value->get<std::string>() : "";
}

bool ServiceSettings::IsOn(const std::string& key) {
    const Json* value = Find(key);
    return value && value->is_boolean() && value->get<bool>();
}

void ServiceSettings::Set(const std::string& key, Json value) {
    Find(key);
    values[key] = std::move(value);
}

}  // namespace lamp
