/*
 * Renders a recipe into stereo samples. Synthesis::Run adds the notes into one shared buffer of
 * floats, by Strike for struck voices and by Sing, with its oscillators, filters and envelope, for
 * the others. Only then come the hall and the levelling, because both need the finished mix. Noise
 * is seeded from the note's place in the recipe, so the same recipe gives the same sound.
 */
#include "engine/sound/Synthesiser.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <utility>

#include "engine/sound/Hall.h"

namespace lamp {
namespace {

constexpr int rate = SoundSamples::rate;
constexpr int blockLength = 32;  // envelopes and glides are worked out once for so many samples
constexpr float pi = std::numbers::pi_v<float>;

using Wave = SoundVoice::Wave;

struct Side {
    float left = 0, right = 0;
};

float FrequencyOf(float pitch) {
    // Pitch counts semitones, with 69 at 440 Hz: 81 gives 440 * 2^(12 / 12) = 880.
    return 440 * std::exp2((pitch - 69) / 12);
}

// Between the points, at 0 to 1 of the way.
float At(const Glide& glide, float way) {
    // With three points, a way of 0.75 gives place 1.5, halfway between the second and the third.
    // An empty glide would wrap size() - 1 around, so callers check for that first.
    const float place = std::clamp(way, 0.0f, 1.0f) * static_cast<float>(glide.size() - 1);
    const size_t index = std::min(static_cast<size_t>(place), glide.size() - 1);
    const size_t next = std::min(index + 1, glide.size() - 1);
    return std::lerp(glide[index], glide[next], place - static_cast<float>(index));
}

float Envelope(const SoundVoice& voice, float time, float length) {
    constexpr float steepness = 5;  // decay and release are over after so many time constants
    const auto held = [&](float t) {
        // With an attack of 0 this is skipped from time 0 on, so nothing is divided by zero.
        if (t < voice.attack) return t / voice.attack;
        return voice.sustain + (1 - voice.sustain) * std::exp(-steepness * (t - voice.attack) / voice.decay);
    };
    if (time <= length) return held(time);
    // A release of 0 gives infinity here, which becomes 1 and thus silence. The factor 1 - part
    // below brings the end to exactly zero, where the exponential alone would stop at e^-5, about
    // 0.007, and click.
    const float part = std::min((time - length) / voice.release, 1.0f);
    return held(length) * std::exp(-steepness * part) * (1 - part);
}

// Lets through what lies below its frequency, or around it.
class Filter {
 public:
    void Set(float frequency, float resonance) {
        // The clamp keeps the tangent's argument at 0.45 pi or less, short of pi / 2, where it
        // would run off to infinity.
        const float g = std::tan(pi * std::clamp(frequency, 20.0f, rate * 0.45f) / rate);
        // Resonance from 0 to 1 lowers the damping from 2 to 0.1; it must stay above zero, or the
        // filter would ring without end.
        damping = 2 - 1.9f * resonance;
        a1 = 1 / (1 + g * (g + damping));
        a2 = g * a1;
        a3 = g * a2;
    }
    float Pass(float in, bool isBand) {
        const float high = in - second;
        const float band = a1 * first + a2 * high;
        const float low = second + a2 * first + a3 * high;
        // Both states carry over to the next sample. Set changes only the coefficients, so a
        // gliding cutoff does not restart the filter.
        first = 2 * band - first;
        second = 2 * low - second;
        // The band peaks at 1 / damping, so the product peaks at 1 whatever the resonance.
        return isBand ? band * damping : low;
    }

 private:
    float a1 = 1, a2 = 0, a3 = 0, damping = 2, first = 0, second = 0;
};

// Gives one sample per call and moves on by step, a part of a cycle. The phase is wrapped by a
// single subtraction, so step must not be above 1.
class Oscillator {
 public:
    explicit Oscillator(unsigned seed) : noise(seed) {}

    float Next(Wave wave, float step) {
        phase += step;
        if (phase >= 1) phase -= 1;
        switch (wave) {
            case Wave::Sine:
                return std::sin(2 * pi * phase);
            case Wave::Triangle:
                // Goes from 1 down to -1 at half a cycle and back. It has corners but no jump, so
                // it needs no Edge.
                return 4 * std::abs(phase - 0.5f) - 1;
            case Wave::Saw:
                return 2 * phase - 1 - Edge(phase, step);
            case Wave::Square:
                // Two jumps are rounded: up at phase 0 and, looked up half a cycle further on,
                // down at 0.5.
                return (phase < 0.5f ? 1.0f : -1.0f) + Edge(phase, step) -
                       Edge(phase < 0.5f ? phase + 0.5f : phase - 0.5f, step);
            default:
                return std::uniform_real_distribution<float>(-1, 1)(noise);
        }
    }

 private:
    // Rounds the jump of a wave, which would whistle otherwise.
    static float Edge(float phase, float step) {
        // Differs from 0 only within one step of the wrap. With a step of 0.1, phase 0.05 gives t
        // = 0.5 and 0.5 + 0.5 - 0.25 - 1 = -0.25, which lifts the saw there from -0.9 to -0.65.
        if (phase < step) {
            const float t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step) {
            const float t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }
    float phase = 0;
    std::minstd_rand noise;
};

class Synthesis {
 public:
    explicit Synthesis(const SoundRecipe& recipe)
        : recipe(recipe), sound(static_cast<size_t>(std::ceil(recipe.length * rate))) {}

    SoundSamples Run() {
        // Past this line the size is not zero, which the remainder in Add and the division in
        // Loudness rely on.
        if (sound.empty()) return {};
        for (size_t i = 0; i < recipe.notes.size(); ++i) {
            const SoundNote& note = recipe.notes[i];
            const SoundVoice& voice = recipe.voices[note.voice];
            if (voice.wave == Wave::Struck)
                Strike(voice, note);
            else
                Sing(voice, note, static_cast<unsigned>(i) + 1);
        }
        if (recipe.room > 0) AddHall();
        return Levelled();
    }

 private:
    // What rings on past the end of music is heard at its beginning.
    void Add(size_t at, Side value) {
        if (at >= sound.size()) {
            if (!recipe.isMusic) return;
            // A remainder rather than one subtraction, as a tail may be longer than the whole
            // piece.
            at %= sound.size();
        }
        sound[at].left += value.left;
        sound[at].right += value.right;
    }

    static Side Gains(const SoundVoice& voice, const SoundNote& note) {
        // Pan goes from -1, left, to 1, right. The squares of both gains add up to the level
        // squared, so the power is the same everywhere: in the middle each side has about 0.707 of
        // the level.
        const float angle = (voice.pan + 1) * pi / 4;
        const float level = voice.volume * note.strength;
        return {level * std::cos(angle), level * std::sin(angle)};
    }

    void Strike(const SoundVoice& voice, const SoundNote& note) {
        const Side gain = Gains(voice, note);
        const float base = FrequencyOf(note.pitch);
        // Higher notes ring for less time: one octave above pitch 60 the factor is 2^-0.4, about
        // 0.76.
        const float brevity = std::pow(base / FrequencyOf(60), -0.4f);
        const auto begin = static_cast<size_t>(note.begin * rate);
        for (const SoundVoice::Partial& partial : voice.partials) {
            const float frequency = base * partial.ratio;
            // Partials close to half the rate or above it would come back as false, lower tones.
            if (frequency > rate * 0.45f) continue;
            const float ring = partial.ring * brevity;
            // Chosen so that ring * rate steps multiply to 0.001, which is where the loop below
            // ends.
            const float fade = std::pow(0.001f, 1 / (ring * rate));
            const float turnX = fade * std::cos(2 * pi * frequency / rate);
            const float turnY = fade * std::sin(2 * pi * frequency / rate);
            // The point (x, y) is turned and shrunk a little for each sample, which saves a sine
            // per sample. Its y is what is heard, and starting from 0 it begins without a jump.
            float x = partial.strength, y = 0;
            const auto count = static_cast<size_t>(ring * rate);
            // The attack counts as one sample at least, so an attack of 0 does not divide by zero.
            const float softening = 1 / std::max(voice.attack * rate, 1.0f);
            for (size_t i = 0; i < count; ++i) {
                const float newX = x * turnX - y * turnY;
                // Needs the old x, so the new one is stored only afterwards.
                y = x * turnY + y * turnX;
                x = newX;
                const float value = y * std::min(static_cast<float>(i) * softening, 1.0f);
                Add(begin + i, {value * gain.left, value * gain.right});
            }
        }
    }

    void Sing(const SoundVoice& voice, const SoundNote& note, unsigned seed) {
        constexpr float vibratoRate = 5.2f, vibratoDelay = 0.25f;
        const Side gain = Gains(voice, note);
        const float length = static_cast<float>(note.length);
        // Half of the detune goes to each side: 10 cents put the left one 5 below the note and the
        // right one 5 above.
        const float spread = std::exp2(voice.detune / 2400);
        const bool isBroad = voice.detune != 0;
        // The seeds matter only for noise: in a detuned voice the two sides then hiss apart from
        // each other.
        Oscillator leftWave(seed), rightWave(seed + 7919);
        Filter leftFilter, rightFilter;
        const auto begin = static_cast<size_t>(note.begin * rate);
        const auto count = static_cast<size_t>((length + voice.release) * rate);
        float level = 0;
        for (size_t block = 0; block < count; block += blockLength) {
            const float time = static_cast<float>(block) / rate;
            // Aims at the envelope's value at the end of the block, so the level gets there in
            // even steps instead of stairs. An attack of 0 thereby still rises over 32 samples,
            // less than a millisecond.
            const float nextLevel = Envelope(voice, time + static_cast<float>(blockLength) / rate, length);
            const float levelStep = (nextLevel - level) / blockLength;
            float pitch = note.pitch;
            // During the release the way is past 1, and At stays at the last point.
            if (!voice.slide.empty()) pitch += At(voice.slide, time / length);
            // In cents: 30 swings the pitch by 0.3 semitones either way, growing to that over the
            // first quarter of a second.
            if (voice.vibrato != 0)
                pitch += voice.vibrato / 100 * std::min(time / vibratoDelay, 1.0f) *
                         std::sin(2 * pi * vibratoRate * time);
            const float step = FrequencyOf(pitch) / rate;
            if (!voice.cutoff.empty()) {
                const float cutoff = At(voice.cutoff, time / length);
                leftFilter.Set(cutoff, voice.resonance);
                rightFilter.Set(cutoff, voice.resonance);
            }
            for (size_t i = block; i < std::min(block + blockLength, count); ++i) {
                level += levelStep;
                Side value;
                value.left = leftWave.Next(voice.wave, step / spread);
                if (!voice.cutoff.empty()) value.left = leftFilter.Pass(value.left, voice.isBand);
                if (isBroad) {
                    value.right = rightWave.Next(voice.wave, step * spread);
                    if (!voice.cutoff.empty()) value.right = rightFilter.Pass(value.right, voice.isBand);
                } else {
                    value.right = value.left;
                }
                Add(begin + i, {value.left * level * gain.left, value.right * level * gain.right});
            }
        }
    }

    void AddHall() {
        Hall hall(rate);
        // Music goes through it once unheard: its beginning then has the answer to its end.
        if (recipe.isMusic)
            for (Side value : sound) hall.Answer(value.left, value.right);
        for (Side& value : sound) {
            // A copy goes through the hall, so the dry value is still there to have the answer
            // added to it.
            Side answer = value;
            hall.Answer(answer.left, answer.right);
            value.left += answer.left * recipe.room;
            value.right += answer.right * recipe.room;
        }
    }

    // As ears judge it, with deep notes counted less: music as a whole, anything short where it is loudest.
    float Loudness() const {
        // 0.4 seconds, or 17640 samples.
        constexpr size_t stretch = rate * 2 / 5;
        constexpr float deep = 0.02f;
        double sum = 0, total = 0, loudest = 0;
        Side low;
        for (size_t i = 0; i < sound.size(); ++i) {
            const Side& value = sound[i];
            // Follows the signal slowly and so holds its deep part, most of which is then taken
            // off.
            low.left += deep * (value.left - low.left);
            low.right += deep * (value.right - low.right);
            const float left = value.left - 0.8f * low.left, right = value.right - 0.8f * low.right;
            sum += left * left + right * right;
            // The sum is closed at the end of a stretch and at the end of the sound, so a last,
            // shorter stretch counts too.
            if ((i + 1) % stretch != 0 && i + 1 < sound.size()) continue;
            loudest = std::max(loudest, sum);
            total += std::exchange(sum, 0);
        }
        // A short sound is divided by a full stretch even when it does not fill one: 0.1 seconds
        // of a steady tone have a quarter of the energy of 0.4 seconds, and are raised more for
        // it.
        const double energy = recipe.isMusic ? total / static_cast<double>(sound.size())
                                             : loudest / static_cast<double>(stretch);
        return static_cast<float>(std::sqrt(energy / 2));
    }

    SoundSamples Levelled() const {
        constexpr float highest = 0.9f;
        float peak = 0;
        for (const Side& value : sound) peak = std::max({peak, std::abs(value.left), std::abs(value.right)});
        // Silence ends here, as its loudness of 0 would make the gain infinite.
        if (peak == 0) return {std::vector<int16_t>(sound.size() * 2)};
        // The recipe's loudness is in decibels: -20 asks for 0.1, so a measured 0.05 gets a gain
        // of 2.
        const float gain = std::pow(10.0f, recipe.loudness / 20) / Loudness();
        // One deep thump would otherwise make all of it softer.
        const bool bends = peak * gain > highest;
        const auto sample = [&](float value) {
            value *= gain;
            // The result stays within 0.9 and so fits into 16 bits. Soft values hardly change,
            // while 0.9 becomes 0.9 * tanh(1), about 0.69.
            if (bends) value = highest * std::tanh(value / highest);
            return static_cast<int16_t>(std::lround(value * 32767));
        };
        SoundSamples samples;
        samples.values.reserve(sound.size() * 2);
        for (const Side& value : sound) {
            samples.values.push_back(sample(value.left));
            samples.values.push_back(sample(value.right));
        }
        return samples;
    }

    const SoundRecipe& recipe;
    // The mix, which may go beyond 1 until Levelled brings it into range.
    std::vector<Side> sound;
};

}  // namespace

SoundSamples Synthesise(const SoundRecipe& recipe) {
    return Synthesis(recipe).Run();
}

}  // namespace lamp
