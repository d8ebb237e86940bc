#pragma once
#include <optional>
#include <string_view>
#include <vector>

namespace lamp {

// "f#4" as semitones, 60 being middle C.
std::optional<int> ParsePitch(std::string_view text);

// Notes in letters over a row of chords, one a bar: a pattern that names its notes by their place in the
// chord follows the harmony.
class Score {
 public:
    struct Note {
        double beat = 0, beats = 1;
        int pitch = 60;
        int order = 0;  // among those that begin together
    };

    // False when a chord is not known.
    bool SetChords(std::string_view names, double beatsPerBar);
    int Bars() const { return static_cast<int>(chords.size()); }

    struct Part {
        std::string_view notes;
        double step = 1;  // beats
        int low = 60;     // where the places of a chord are counted from
        int firstBar = 0, lastBar = 0;
    };
    // The part's notes again and again until its last bar is full; once when there are no chords. None when
    // something in it cannot be read or a bar line does not stand where a bar ends.
    std::optional<std::vector<Note>> Read(const Part& part) const;

 private:
    struct Chord {
        int root = 0;
        std::vector<int> tones;  // semitones above the root
    };
    std::optional<int> PitchOf(std::string_view name, double beat, int low) const;
    std::vector<Chord> chords;
    double beatsPerBar = 4;
};

}  // namespace lamp
