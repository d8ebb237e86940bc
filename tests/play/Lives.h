#pragma once
#include <cstdint>
#include <string>

namespace lamp {

// Plays whole games, one after the other, as one player would have them in the worst week of his life: the
// title, fights, taps on whatever there is, answers that are late, refused or lost, a clock that jumps, a
// second window, and a process that is killed or closed at any moment. Everything follows from the seed.
//
// Gives what was lost, or an empty text.
std::string PlayLives(uint64_t seed);

// A player who has come far presses whatever the screens have. Gives what was not saved.
std::string PressEverything(uint64_t seed);

}  // namespace lamp
