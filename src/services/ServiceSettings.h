#pragma once
#include <string>

#include "engine/base/Json.h"

namespace lamp {

// Addresses, units and switches of the services outside, from services.json in the data folder:
//
//     {"partnerAddress": "reports.example.org", "googleSignIn": true}
//
// Nothing is built in: without the file the game speaks to nobody.
class ServiceSettings {
 public:
    std::string Text(const std::string& key);
    bool IsOn(const std::string& key);
    void Set(const std::string& key, Json value);  // for this run
    void Forget() { values = nullptr; }            // reads the file again

 private:
    const Json* Find(const std::string& key);
    Json values;  // null: not read yet
};

extern ServiceSettings serviceSettings;

}  // namespace lamp
