#include "engine/sound/SoundSource.h"

#include <algorithm>

#include "engine/Assets.h"
#include "engine/base/Clock.h"
#include "engine/sound/SoundClip.h"

namespace lamp {

DESCRIBE(SoundSource, Component)
OPTIONAL_FIELDS(SoundSource, loop)

std::shared_ptr<const SoundClip> SoundClip::Load(const std::string&) { return nullptr; }

void SoundSource::SetVolume(float to) { volume = std::clamp(to, 0.f, 1.f); }

void SoundSource::Play() {
    if (!clip) return;
    startedAt = pausedAt < 0 ? clock.RealTime() : clock.RealTime() - (pausedAt - startedAt);
    pausedAt = -1;
}

void SoundSource::Pause() {
    if (IsPlaying()) pausedAt = clock.RealTime();
}

void SoundSource::Stop() { startedAt = pausedAt = -1; }

void SoundSource::PlayOnce(const std::shared_ptr<const SoundClip>&) {}

bool SoundSource::IsPlaying() const {
    return clip && startedAt >= 0 && pausedAt < 0 && (loop || clock.RealTime() - startedAt < clip->Length());
}

void SoundSource::Disabled() { Stop(); }

}  // namespace lamp
