#pragma once
#include <string>

namespace lamp {

// The token of the last log-in from this data folder. It is kept apart from the settings, readable by its
// owner only, and never logged. (What makes a guest is the device's id, which the engine keeps.)
class Keys {
 public:
    std::string Token();
    void StoreToken(const std::string& token);  // empty: forgets it
};

extern Keys keys;

}  // namespace lamp
