#pragma once
#include <string_view>

namespace lamp {

// Where a player is: his country, the game server it leads to and the region of his chat channel.

// Numbered as the backend numbers them.
enum class Country {
    SouthKorea = 21,
    China = 45,
    UnitedStates = 55,
    India = 101,
    Australia = 125,
    Indonesia = 139,
    Japan = 140,
    Taiwan = 172,
};

enum class ServerType { KR = 1, KR2 = 2, JP = 3, TW = 4, GLOBAL = 5 };
enum class ContinentType { KR = 0, JP = 1, ASIA = 2, NA = 3 };

constexpr std::string_view Letters(Country country) {
    switch (country) {
        case Country::SouthKorea:
            return "KR";
        case Country::China:
            return "CN";
        case Country::UnitedStates:
            return "US";
        case Country::India:
            return "IN";
        case Country::Australia:
            return "AU";
        case Country::Indonesia:
            return "ID";
        case Country::Japan:
            return "JP";
        case Country::Taiwan:
            return "TW";
    }
    return "US";
}

}  // namespace lamp
