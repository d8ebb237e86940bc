#pragma once
#include <string>

namespace lamp {

// Straight from their files: what is looked at needs texts and rows, not a start.
void ReadChartsAtOnce();

// Players to look at screens with: "new", "week" after his second week, and "rich", who owns all there is.
// They live in a world of their own in memory, and stand in the battle scene afterwards. False for another
// name.
bool BecomeSamplePlayer(const std::string& kind);

}  // namespace lamp
