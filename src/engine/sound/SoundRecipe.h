#pragma once
#include <string>
#include <vector>

namespace lamp {

// A value that changes in the course of a note: its points stand at even distances. None: it stays as it is.
using Glide = std::vector<float>;

// What plays a note.
struct SoundVoice {
    enum class Wave { Sine, Triangle, Saw, Square, Noise, Struck };
    struct Partial {  // of a struck body: each rings by itself
        float ratio = 1, strength = 1;
        float ring = 1;  // seconds at middle C; higher notes fade sooner
    };

    Wave wave = Wave::Sine;
    std::vector<Partial> partials;
    float attack = 0.005f, decay = 0.2f, sustain = 1, release = 0.05f;
    float detune = 0;   // cents between the left and the right side: makes a voice broad
    float vibrato = 0;  // cents
    Glide slide;        // semitones
    Glide cutoff;       // Hz: nothing higher is heard
    float resonance = 0;
    bool isBand = false;  // nothing much lower than the cutoff either
    float volume = 1;
    float pan = 0;  // -1 left, 1 right
};

struct SoundNote {
    double begin = 0, length = 0;  // seconds
    float pitch = 60;              // semitones, 60 is middle C
    float strength = 1;
    int voice = 0;
};

// All that is needed to make one sound, the same every time.
struct SoundRecipe {
    std::string name;
    double length = 0;     // with everything that rings on
    bool isMusic = false;  // its end leads into its beginning
    float room = 0;        // how much of the hall is heard
    float loudness = -17;  // decibels; of music as a whole, else where it is loudest
    std::vector<SoundVoice> voices;
    std::vector<SoundNote> notes;
};

// From the lists under assets/sounds/; its README tells how they are written.
const SoundRecipe* FindSoundRecipe(const std::string& name);

}  // namespace lamp
