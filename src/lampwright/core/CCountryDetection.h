#pragma once
#include <string>

#include "engine/Component.h"

namespace lamp {

struct CountryInfo {
    std::string country_code;
};

// Finds the country of the device by its public network address. Two services outside tell, whose addresses
// are "addressEcho" and "addressLocation" of the service settings. A failure leaves what was found before.
class CCountryDetection : public Component {
 public:
    lamp::CountryInfo CountryInfo;

    void GetCountryCode();

 private:
    void Locate(const std::string& address);
};

}  // namespace lamp
