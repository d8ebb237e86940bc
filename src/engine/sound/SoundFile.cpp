/*
 * Writes the 44 bytes of a WAV header and then the samples, in one pass, since all sizes are known
 * beforehand.
 */
#include "engine/sound/SoundFile.h"

#include <fstream>

namespace lamp {

bool SaveSound(const std::filesystem::path& file, const SoundSamples& samples) {
    constexpr uint32_t channels = 2, sampleBytes = sizeof(int16_t), frameBytes = channels * sampleBytes;
    const auto dataBytes = static_cast<uint32_t>(samples.values.size() * sampleBytes);
    std::ofstream stream(file, std::ios::binary);
    const auto write = [&](uint32_t value, int bytes) {
        // Lowest byte first, as WAV wants it, whatever the order in the machine.
        for (int i = 0; i < bytes; ++i) stream.put(static_cast<char>(value >> (8 * i)));
    };
    stream << "RIFF";
    // What follows these first eight bytes: 4 for "WAVE", 24 for the format, 8 for the head of the
    // data, then the data.
    write(36 + dataBytes, 4);
    stream << "WAVEfmt ";
    write(16, 4);
    write(1, 2);  // plain samples
    write(channels, 2);
    write(SoundSamples::rate, 4);
    write(SoundSamples::rate * frameBytes, 4);
    write(frameBytes, 2);
    write(sampleBytes * 8, 2);
    stream << "data";
    write(dataBytes, 4);
    for (int16_t value : samples.values) write(static_cast<uint16_t>(value), 2);
    return static_cast<bool>(stream);
}

}  // namespace lamp
