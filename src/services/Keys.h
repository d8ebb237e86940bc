#pragma once
#include <string>

namespace lamp {

// The secrets of this data folder: the guest's key and the token of the last log-in. They are kept apart from
// the settings, readable by their owner only, and never logged.
class Keys {
 public:
    // Random, made on first use: who has it is the guest.
    std::string GuestKey();
    std::string Token();
    void StoreToken(const std::string& token);

 private:
    std::string Read(const char* name);
    void Write(const char* name, const std::string& secret);
};

extern Keys keys;

}  // namespace lamp
