#pragma once
#include <string>

namespace lamp {

// What a character of this grade is called, in the player's language.
std::string CharGradeName(int grade);

}  // namespace lamp
