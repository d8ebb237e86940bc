#pragma once
#include <string>

#include "engine/base/Json.h"

namespace lamp {

// The first unkind word of a text, or nothing. `words` has each with the ordinary words that contain it. One
// of Latin or katakana letters is found only where it stands alone, as in "closer" there is no "loser".
std::string UnkindWord(const std::string& text, const Json& words);

}  // namespace lamp
