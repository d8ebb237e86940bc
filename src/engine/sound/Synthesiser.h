#pragma once
#include <cstdint>
#include <vector>

#include "engine/sound/SoundRecipe.h"

namespace lamp {

// Left and right in turn, 16 bits each.
struct SoundSamples {
    static constexpr int rate = 44100;
    std::vector<int16_t> values;
    double Length() const { return static_cast<double>(values.size()) / 2 / rate; }
};

// Makes the sound of a recipe, always the same, as loud as the recipe asks and never cut off at the top. Safe
// to call from any thread.
SoundSamples Synthesise(const SoundRecipe& recipe);

}  // namespace lamp
