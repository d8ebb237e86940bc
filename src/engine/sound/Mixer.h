#pragma once
#include <array>
#include <cstdint>
#include <memory>

#include "engine/sound/Synthesiser.h"

namespace lamp {

// The sound device. Until it is opened everything is silent, and so it stays where there is none.
class Mixer {
 public:
    // Names one playing for ever: once it has ended, nothing that is asked of it does anything.
    using Playing = uint64_t;

    Mixer();
    ~Mixer();
    void Open();
    void Close();
    bool IsOpen() const { return isOpen; }

    Playing Play(std::shared_ptr<const SoundSamples> samples, bool loop, float volume);  // 0: nothing is free
    void SetVolume(Playing playing, float volume);
    void Pause(Playing playing, bool on);
    void Stop(Playing playing);

 private:
    struct Channel;
    static constexpr int channelCount = 32;
    int ChannelOf(Playing playing) const;  // -1: it has ended
    std::unique_ptr<std::array<Channel, channelCount>> channels;
    Playing last = 0;
    bool isOpen = false;
};

extern Mixer mixer;

}  // namespace lamp
