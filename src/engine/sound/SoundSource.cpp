/*
 * Keeps a list of sounds under way and starts, pauses and stops them on the mixer. Play handles
 * the component's own clip, PlayOnce adds others beside it, and both go through Begin. When a
 * sound ends is reckoned by the clock and not asked of the device, so it takes the same time
 * without one. Frame clears away what has ended and tries again to start what still lacks samples.
 */
#include "engine/sound/SoundSource.h"

#include <algorithm>
#include <limits>

#include "engine/base/Clock.h"

namespace lamp {

DESCRIBE(SoundSource, Component)
OPTIONAL_FIELDS(SoundSource, clip, loop)

void SoundSource::SetVolume(float to) {
    volume = std::clamp(to, 0.0f, 1.0f);
    for (const Sounding& one : sounding) mixer.SetVolume(one.playing, volume);
}

void SoundSource::Play() {
    Sounding* own = Own();
    if (std::exchange(isPaused, false)) {
        // A pause puts the end off: paused at 10 and resumed at 14, an end at 12 becomes 16. A
        // looping one stays infinite.
        for (Sounding& one : sounding) one.end += clock.RealTime() - pausedAt;
        Silence(false);
        // Play on the same clip goes on where it was paused; with another clip the old one is
        // replaced below.
        if (own && own->clip == clip) return;
    }
    if (own) {
        mixer.Stop(own->playing);
        sounding.erase(sounding.begin() + (own - sounding.data()));
    }
    Begin({.clip = clip, .isOwn = true, .isLooping = loop});
}

// Twice in one frame is not heard twice, only twice as strong: a button clicks, and so does every tap.
void SoundSource::PlayOnce(const std::shared_ptr<const SoundClip>& once) {
    const auto beginsNow = [&](const Sounding& one) {
        return one.clip == once && one.begunIn == clock.FrameCount();
    };
    if (std::none_of(sounding.begin(), sounding.end(), beginsNow)) Begin({.clip = once});
}

void SoundSource::Begin(Sounding one) {
    if (!one.clip) return;
    one.begunIn = clock.FrameCount();
    one.end = one.isLooping ? std::numeric_limits<double>::infinity() : clock.RealTime() + one.clip->Length();
    Hear(sounding.emplace_back(std::move(one)));
}

// Its samples may still be in the making: then it is heard a few frames later.
void SoundSource::Hear(Sounding& one) {
    if (one.isHeard || isPaused || !mixer.IsOpen()) return;
    auto samples = one.clip->Samples();
    if (!samples) return;
    // Set even when the mixer gives 0 because nothing is free: the sound is then left out and does
    // not come in late.
    one.isHeard = true;
    one.playing = mixer.Play(std::move(samples), one.isLooping, volume);
}

void SoundSource::Pause() {
    if (std::exchange(isPaused, true)) return;
    pausedAt = clock.RealTime();
    Silence(true);
}

void SoundSource::Silence(bool on) {
    for (const Sounding& one : sounding) mixer.Pause(one.playing, on);
}

void SoundSource::Stop() {
    for (const Sounding& one : sounding) mixer.Stop(one.playing);
    sounding.clear();
    isPaused = false;
}

bool SoundSource::IsPlaying() const {
    return !isPaused && std::any_of(sounding.begin(), sounding.end(),
                                    [](const Sounding& one) { return one.end > clock.RealTime(); });
}

SoundSource::Sounding* SoundSource::Own() {
    const auto found =
        std::find_if(sounding.begin(), sounding.end(), [](const Sounding& one) { return one.isOwn; });
    return found == sounding.end() ? nullptr : &*found;
}

void SoundSource::Frame() {
    if (isPaused || sounding.empty()) return;
    std::erase_if(sounding, [](const Sounding& one) { return one.end <= clock.RealTime(); });
    for (Sounding& one : sounding) Hear(one);
}

void SoundSource::Paused(bool on) {
    // What Pause has silenced must stay silent when this other pause ends.
    if (!isPaused) Silence(on);
}

}  // namespace lamp
