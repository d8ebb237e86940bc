#pragma once

namespace lamp {

// The fighting hero puts on what the player has just chosen.
void DressFightingHero();

}  // namespace lamp
