#pragma once
#include <memory>
#include <vector>

#include "engine/Component.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundClip.h"

namespace lamp {

// Plays one clip, and short ones over it. What is playing follows the clock, so it is the same without a
// sound device.
class SoundSource final : public Component {
 public:
    std::shared_ptr<const SoundClip> clip;
    bool loop = false;

    void SetVolume(float to);  // 0 to 1; what is playing follows
    void Play();               // from the beginning, or on after a pause
    void Pause();
    void Stop();  // cuts the short ones too
    void PlayOnce(const std::shared_ptr<const SoundClip>& once);
    bool IsPlaying() const;

    void Frame() override;
    void Disabled() override { Stop(); }
    void Paused(bool on) override;  // the whole game

 private:
    struct Sounding {
        std::shared_ptr<const SoundClip> clip;
        bool isOwn = false;  // not one that was played once over it
        bool isLooping = false;
        int64_t begunIn = 0;  // frame
        double end = 0;       // by the real clock
        bool isHeard = false;
        Mixer::Playing playing = 0;
    };
    Sounding* Own();
    void Begin(Sounding one);
    void Hear(Sounding& one);
    void Silence(bool on);

    std::vector<Sounding> sounding;
    float volume = 1;
    double pausedAt = 0;
    bool isPaused = false;
};

}  // namespace lamp
