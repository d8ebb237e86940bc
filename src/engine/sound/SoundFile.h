#pragma once
#include <filesystem>

#include "engine/sound/Synthesiser.h"

namespace lamp {

// Writes a sound as a WAV file, so that it can be listened to and measured.
bool SaveSound(const std::filesystem::path& file, const SoundSamples& samples);

}  // namespace lamp
