#pragma once
#include <memory>
#include <string>

#include "engine/Component.h"

namespace lamp {

class SoundClip;

// Plays one clip, and short ones over it. Without a sound device everything works, silently.
class SoundSource final : public Component {
 public:
    std::shared_ptr<const SoundClip> clip;
    bool loop = false;

    float Volume() const { return volume; }
    void SetVolume(float to);  // 0 to 1
    void Play();               // from the beginning, or on after a pause
    void Pause();
    void Stop();  // cuts the short ones too
    void PlayOnce(const std::shared_ptr<const SoundClip>& clip);
    bool IsPlaying() const;

    void Disabled() override;

 private:
    float volume = 1;
    double startedAt = -1;  // by the real clock, less the pauses; below 0: stopped
    double pausedAt = -1;
};

}  // namespace lamp
