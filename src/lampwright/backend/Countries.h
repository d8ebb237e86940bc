#pragma once
#include <string_view>

namespace lamp {

// The countries that the game tells apart, by the backend's two letters.
enum class Country { SouthKorea, Japan, Taiwan, Indonesia, Australia, UnitedStates, China, India };

std::string_view LettersOf(Country country);  // "KR"

// The servers of the game: Korean players are parted by their platform.
enum class ServerType { KR = 1, KR2 = 2, JP = 3, TW = 4, GLOBAL = 5 };

// The regions of the chat.
enum class ContinentType { KR = 0, JP = 1, ASIA = 2, NA = 3 };

}  // namespace lamp
