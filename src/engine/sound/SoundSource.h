#pragma once
#include <vector>

#include "engine/Component.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sounds.h"

namespace lamp {

// Where sounds come from: one clip of its own, and any number of short ones over it. What is playing follows
// the clock, so it is the same without a device; its volume may change at any time.
class SoundSource final : public Component {
 public:
    const SoundClip* clip = nullptr;
    bool loop = false;
    float volume = 1;

    void Play();  // from the beginning, or on from where it was paused
    void Pause();
    void Stop();
    void PlayOnce(const SoundClip* sound);
    bool IsPlaying() const;

    void Frame() override;
    void Disabled() override { Stop(); }
    void Paused(bool on) override;  // the whole game

 private:
    struct Sounding {
        const SoundClip* clip = nullptr;
        bool isOwn = false;  // not one that was played once over it
        bool isLooping = false;
        double end = 0;  // on the clock of real time
        bool isHeard = false;
        Mixer::Playing playing = 0;
    };
    Sounding* Own();
    void Begin(Sounding one);
    void Hear(Sounding& one);
    void Silence(bool on);

    std::vector<Sounding> sounding;
    float heardVolume = 1;
    double pausedAt = 0;
    bool isPaused = false;
};

}  // namespace lamp
