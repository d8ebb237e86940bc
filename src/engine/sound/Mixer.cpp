/*
 * Plays finished samples through SDL_mixer. Play puts them on a free channel and hands out a
 * number from a counter that only rises; the other calls go through ChannelOf, which turns that
 * number back into a channel or finds that the playing is over. A channel shares ownership of its
 * samples, because the device reads straight from their memory.
 */
#include "engine/sound/Mixer.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <cmath>

#include "engine/base/Log.h"

namespace lamp {

Mixer mixer;

struct Mixer::Channel {
    Playing playing = 0;
    std::shared_ptr<const SoundSamples> samples;  // the device reads them while it plays
    Mix_Chunk chunk{};
};

Mixer::Mixer() : channels(std::make_unique<std::array<Channel, channelCount>>()) {}

Mixer::~Mixer() {
    Close();
}

void Mixer::Open() {
    if (isOpen) return;
    constexpr int bufferLength = 1024;
    isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
             Mix_OpenAudioDevice(SoundSamples::rate, AUDIO_S16SYS, 2, bufferLength, nullptr, 0) == 0;
    if (isOpen)
        Mix_AllocateChannels(channelCount);
    else
        log.Warning(std::string("no sound device: ") + SDL_GetError());
}

void Mixer::Close() {
    if (!isOpen) return;
    isOpen = false;
    Mix_HaltChannel(-1);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    // The samples are let go only now, when the closed device can no longer read them. The counter
    // goes on, so a number given out before does not name a playing after reopening.
    channels = std::make_unique<std::array<Channel, channelCount>>();
}

static int DeviceVolume(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

Mixer::Playing Mixer::Play(std::shared_ptr<const SoundSamples> samples, bool loop, float volume) {
    if (!isOpen || samples->values.empty()) return 0;
    int free = 0;
    while (free < channelCount && Mix_Playing(free)) ++free;
    if (free == channelCount) return 0;
    Channel& channel = (*channels)[free];
    channel.samples = std::move(samples);
    // The library wants to be able to write, but never does.
    auto* bytes = reinterpret_cast<Uint8*>(const_cast<int16_t*>(channel.samples->values.data()));
    channel.chunk = {0, bytes, static_cast<Uint32>(channel.samples->values.size() * sizeof(int16_t)),
                     MIX_MAX_VOLUME};
    // Set before the start, or the first moments would sound at the volume the channel had last.
    Mix_Volume(free, DeviceVolume(volume));
    if (Mix_PlayChannel(free, &channel.chunk, loop ? -1 : 0) < 0) return 0;
    return channel.playing = ++last;
}

int Mixer::ChannelOf(Playing playing) const {
    if (!isOpen || playing == 0) return -1;
    // A number stays in its channel after the sound has ended, until the channel is used again, so
    // a match alone does not mean that it still plays.
    for (int i = 0; i < channelCount; ++i)
        if ((*channels)[i].playing == playing) return Mix_Playing(i) ? i : -1;
    return -1;
}

void Mixer::SetVolume(Playing playing, float volume) {
    if (const int channel = ChannelOf(playing); channel >= 0) Mix_Volume(channel, DeviceVolume(volume));
}

void Mixer::Pause(Playing playing, bool on) {
    const int channel = ChannelOf(playing);
    if (channel < 0) return;
    if (on)
        Mix_Pause(channel);
    else
        Mix_Resume(channel);
}

void Mixer::Stop(Playing playing) {
    const int channel = ChannelOf(playing);
    if (channel < 0) return;
    Mix_HaltChannel(channel);
    (*channels)[channel].samples = nullptr;
}

}  // namespace lamp
