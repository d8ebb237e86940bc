/*
 * Turns chord names and note patterns into notes with a beat and a pitch. SetChords comes first,
 * since it fixes the harmony and the beats of a bar; Read then walks through a part's words, keeps
 * count of the beat and asks PitchOf for the names. PitchOf takes the chord of the bar in which
 * the beat lies. A word that cannot be read ends the work with an empty result, or with false from
 * SetChords.
 */
#include "engine/sound/Score.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

namespace lamp {
namespace {

constexpr int octave = 12;

// Reads "f#" off the front of the text.
std::optional<int> TakeLetter(std::string_view& text) {
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // a to g
    if (text.empty() || text[0] < 'a' || text[0] > 'g') return {};
    int step = steps[text[0] - 'a'];
    text.remove_prefix(1);
    // The letter is gone by now, so "bb" is b flat: 11, then 10.
    if (text.starts_with('#') || text.starts_with('b')) {
        step += text[0] == '#' ? 1 : -1;
        text.remove_prefix(1);
    }
    return step;
}

struct ChordKind {
    std::string_view name;
    std::vector<int> tones;
};

const std::vector<int>* TonesOf(std::string_view kind) {
    static const std::vector<ChordKind> kinds{
        {"", {0, 4, 7}},         {"m", {0, 3, 7}},        {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}},
        {"maj7", {0, 4, 7, 11}}, {"sus2", {0, 2, 7}},     {"sus4", {0, 5, 7}},  {"6", {0, 4, 7, 9}},
        {"add9", {0, 2, 4, 7}},  {"madd9", {0, 2, 3, 7}}, {"m6", {0, 3, 7, 9}}, {"5", {0, 7}},
        {"dim", {0, 3, 6}},      {"aug", {0, 4, 8}}};
    const auto found =
        std::find_if(kinds.begin(), kinds.end(), [&](const ChordKind& k) { return k.name == kind; });
    return found == kinds.end() ? nullptr : &found->tones;
}

std::vector<std::string> Words(std::string_view text) {
    std::vector<std::string> words = Split(Replaced(std::string(text), "\n", " "), " ");
    std::erase(words, "");
    return words;
}

// The lowest one of this kind that is not below the limit.
int LiftedAbove(int low, int pitch) {
    // The remainder of a negative number is negative in C++, hence the second round: for low 60
    // and pitch 7, -53 leaves -5, then 7, which gives 67.
    return low + ((pitch - low) % octave + octave) % octave;
}

}  // namespace

std::optional<int> ParsePitch(std::string_view text) {
    const auto step = TakeLetter(text);
    const auto height = ParseInteger(text);
    if (!step || !height) return {};
    return static_cast<int>(*height + 1) * octave + *step;
}

bool Score::SetChords(std::string_view names, double beats) {
    beatsPerBar = beats;
    for (const std::string& name : Words(names)) {
        if (name == "|") continue;
        std::string lower = name;
        // Only the root is put in lower case: "Am7" becomes root 9 and the kind "m7".
        lower[0] = static_cast<char>(lower[0] | 0x20);
        std::string_view rest = lower;
        const auto root = TakeLetter(rest);
        const std::vector<int>* tones = TonesOf(rest);
        if (!root || !tones) return false;
        chords.push_back({*root, *tones});
    }
    return true;
}

std::optional<int> Score::PitchOf(std::string_view name, double beat, int low) const {
    if (const auto plain = ParsePitch(name)) return plain;
    if (chords.empty()) return {};
    const Chord& chord = chords[static_cast<size_t>(beat / beatsPerBar) % chords.size()];
    if (name == "R") return LiftedAbove(low, chord.root);
    if (name == "Q") return LiftedAbove(low, chord.root) + 7;
    const auto place = ParseInteger(name);
    if (!place || *place < 1) return {};
    std::vector<int> pitches;
    // Each tone is lifted by itself, so place 1 is the lowest chord tone from low upwards and not
    // always the root. F major over 60 gives 60, 65, 69; place 4 has index 3 and wraps to 60 + 12
    // = 72.
    for (int tone : chord.tones) pitches.push_back(LiftedAbove(low, chord.root + tone));
    std::sort(pitches.begin(), pitches.end());
    const int index = static_cast<int>(*place) - 1, count = static_cast<int>(pitches.size());
    return pitches[index % count] + index / count * octave;
}

std::optional<std::vector<Score::Note>> Score::Read(const Part& part) const {
    constexpr double tolerance = 1e-6;
    const std::vector<std::string> words = Words(part.notes);
    std::vector<Note> notes;
    const double end = part.lastBar * beatsPerBar;
    double beat = part.firstBar * beatsPerBar;
    do {
        const double began = beat;
        for (const std::string& word : words) {
            if (word == "|") {
                if (std::abs(std::remainder(beat, beatsPerBar)) > tolerance) return {};
                continue;
            }
            const std::vector<std::string> halves = Split(word, ":");
            const auto steps = halves.size() == 1 ? std::optional(1.0) : ParseNumber(halves[1]);
            if (!steps || *steps <= 0) return {};
            const double beats = *steps * part.step;
            // With chords, a repetition that runs past the last bar is cut off here. Its beats
            // still count below, so that bar lines are checked to the end.
            if (halves[0] != "." && (chords.empty() || beat < end - tolerance)) {
                int order = 0;
                for (const std::string& name : Split(halves[0], "+")) {
                    // A beat that rounding left just short of a bar line must already get the next
                    // bar's chord.
                    const auto pitch = PitchOf(name, beat + tolerance, part.low);
                    if (!pitch) return {};
                    notes.push_back({beat, beats, *pitch, order++});
                }
            }
            beat += beats;
        }
        // Without words, or with bar lines alone, the beat stands still and the loop would not
        // end.
        if (beat <= began) return {};
    } while (beat < end - tolerance);
    return notes;
}

}  // namespace lamp
