/*
 * Reads the XML lists of sounds into recipes. First the files are loaded and their nodes sorted
 * into instruments and sounds, then ReadSound goes through the sounds: it sets up a Score from the
 * chords, lets ReadParts and ReadPart gather voices and notes in beats, and at the end turns beats
 * into seconds. A node can build on another through "like"; the other is read first and the node's
 * own attributes go over it.
 */
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>
#include <map>
#include <pugixml.hpp>

#include "engine/Assets.h"
#include "engine/FieldText.h"
#include "engine/base/Log.h"
#include "engine/sound/Score.h"
#include "engine/sound/SoundRecipe.h"

namespace lamp {
namespace {

constexpr std::string_view waveNames[] = {"sine", "triangle", "saw", "square", "noise", "struck"};
constexpr double hallSeconds = 1.2;  // that the room of a short sound is heard after it

struct VoiceField {
    std::string_view name;
    float SoundVoice::*number;
};
constexpr std::array voiceNumbers{VoiceField{"attack", &SoundVoice::attack},
                                  VoiceField{"decay", &SoundVoice::decay},
                                  VoiceField{"sustain", &SoundVoice::sustain},
                                  VoiceField{"release", &SoundVoice::release},
                                  VoiceField{"detune", &SoundVoice::detune},
                                  VoiceField{"vibrato", &SoundVoice::vibrato},
                                  VoiceField{"resonance", &SoundVoice::resonance},
                                  VoiceField{"volume", &SoundVoice::volume},
                                  VoiceField{"pan", &SoundVoice::pan}};

// Reads the lists once. What is wrong is logged and left out.
class SoundLists {
 public:
    SoundLists() {
        std::error_code missing;
        // With the error code, a folder that is not there counts as empty instead of throwing. The
        // sounds wait until all files are loaded, because an instrument may stand in another file.
        for (const auto& entry : std::filesystem::directory_iterator(assets.Folder() / "sounds", missing))
            if (entry.path().extension() == ".xml") Load(entry.path());
        for (const auto& [name, node] : sounds) ReadSound(name, node);
    }
    std::map<std::string, SoundRecipe, std::less<>> recipes;

 private:
    void Load(const std::filesystem::path& file) {
        // The nodes in the maps point into their document, and a deque does not move its elements
        // as it grows at the end.
        pugi::xml_document& document = documents.emplace_back();
        const pugi::xml_parse_result result = document.load_file(file.c_str());
        if (!result)
            log.Error(fmt::format("{}: {} at {}", file.string(), result.description(), result.offset));
        const std::string path = document.document_element().attribute("path").value();
        for (const pugi::xml_node& node : document.document_element().children()) {
            const std::string name = node.attribute("name").value();
            const bool isInstrument = std::string_view(node.name()) == "instrument";
            const bool isNew = isInstrument ? instruments.emplace(name, node).second
                                            : sounds.emplace(path + name, node).second;
            if (!isNew) log.Error(fmt::format("{}: there is a second {}", file.string(), name));
        }
    }

    void ReadSound(const std::string& name, const pugi::xml_node& node);
    void ReadParts(const pugi::xml_node& node, const Score& score, SoundRecipe& recipe);
    void ReadPart(const pugi::xml_node& node, const Score& score, SoundRecipe& recipe);
    void ReadVoice(const pugi::xml_node& node, SoundVoice& voice);
    void ReadInstrument(std::string_view name, SoundVoice& voice);
    // A missing attribute leaves the value as it was. Defaults and what came by "like" rest on
    // this.
    template <class Value>
    void ReadInto(const pugi::xml_node& node, const char* attribute, Value& value) {
        const pugi::xml_attribute found = node.attribute(attribute);
        if (found && !FieldText<Value>::Parse(found.value(), value))
            Complain(fmt::format("{}=\"{}\" cannot be read", attribute, found.value()));
    }
    void ReadNumbers(const pugi::xml_node& node, const char* attribute, std::vector<float>& numbers) {
        const pugi::xml_attribute found = node.attribute(attribute);
        if (found && !ParseFloats(found.value(), numbers))
            Complain(fmt::format("{}=\"{}\" cannot be read", attribute, found.value()));
    }
    void Complain(std::string_view what) { log.Error(fmt::format("sound {}: {}", current, what)); }

    std::deque<pugi::xml_document> documents;
    std::map<std::string, pugi::xml_node, std::less<>> instruments, sounds;
    std::string current;
};

// How long a note is heard.
double SoundingTime(const SoundVoice& voice, const SoundNote& note) {
    // Length and release must both be in seconds here. A struck body rings on however short the
    // note is, so its longest partial counts.
    if (voice.wave != SoundVoice::Wave::Struck) return note.length + voice.release;
    float longest = 0;
    for (const SoundVoice::Partial& partial : voice.partials) longest = std::max(longest, partial.ring);
    return longest;
}

void SoundLists::ReadSound(const std::string& name, const pugi::xml_node& node) {
    current = name;
    SoundRecipe& recipe = recipes[name];
    recipe.name = name;
    recipe.isMusic = std::string_view(node.name()) == "music";
    // Before ReadParts, so that a loudness in the list still wins.
    if (recipe.isMusic) recipe.loudness = -27;

    Score score;
    float tempo = 60, beats = 4;
    ReadInto(node, "tempo", tempo);
    ReadInto(node, "beats", beats);
    if (!score.SetChords(node.attribute("chords").value(), beats)) Complain("a chord is not known");
    ReadParts(node, score, recipe);
    // Tempo is beats per minute: 120 gives 0.5 seconds. At the default of 60 a beat is a second,
    // so a sound without a tempo is written in seconds.
    const double beatLength = 60 / tempo;
    for (SoundNote& note : recipe.notes) {
        note.begin *= beatLength;
        note.length *= beatLength;
        recipe.length = std::max(recipe.length, note.begin + SoundingTime(recipe.voices[note.voice], note));
    }
    if (recipe.room > 0) recipe.length += hallSeconds;
    // Music ends with its last bar, whatever still rings, so that it can repeat in time: 8 bars of
    // 4 beats at tempo 120 are 16 seconds. This replaces the length found above.
    if (recipe.isMusic) recipe.length = score.Bars() * beats * beatLength;
}

// The parts of the sound named by "like" come first, then this node's settings and parts. Borrowed
// parts are read against the borrower's score and so follow its chords and tempo. The name is
// looked up under the path of the node's own list.
void SoundLists::ReadParts(const pugi::xml_node& node, const Score& score, SoundRecipe& recipe) {
    if (const pugi::xml_attribute like = node.attribute("like")) {
        const std::string path = node.parent().attribute("path").value();
        const auto found = sounds.find(path + like.value());
        if (found == sounds.end()) return Complain(fmt::format("like {}, which is missing", like.value()));
        ReadParts(found->second, score, recipe);
    }
    ReadInto(node, "room", recipe.room);
    ReadInto(node, "loudness", recipe.loudness);
    for (const pugi::xml_node& part : node.children()) ReadPart(part, score, recipe);
}

// The node's name is the instrument, and its attributes change that instrument for this part
// alone. An unknown instrument is logged, and the part goes on with the default voice.
void SoundLists::ReadPart(const pugi::xml_node& node, const Score& score, SoundRecipe& recipe) {
    SoundVoice voice;
    ReadInstrument(node.name(), voice);
    ReadVoice(node, voice);

    Score::Part part{node.attribute("notes").value()};
    float step = 1, begin = 0, roll = 0;
    std::string low = "c4";
    std::vector<float> bars{1, static_cast<float>(score.Bars())};
    ReadInto(node, "step", step);
    ReadInto(node, "begin", begin);
    ReadInto(node, "roll", roll);
    ReadInto(node, "low", low);
    ReadNumbers(node, "bars", bars);
    part.step = step;
    part.low = ParsePitch(low).value_or(60);
    // Bars are written from 1 with the last included: 3 to 4 become 2 and 4, which Read takes as
    // beats 8 to 16 in bars of four. A single number is both front and back, thus one bar.
    part.firstBar = static_cast<int>(bars.front()) - 1;
    part.lastBar = static_cast<int>(bars.back());
    // Without chords there are no bars to fill; Read then goes through the notes once, from beat
    // 0.
    if (score.Bars() == 0) part.firstBar = part.lastBar = 0;

    const auto notes = score.Read(part);
    if (!notes)
        return Complain(fmt::format("the notes of {} cannot be read or do not fill their bars", node.name()));
    constexpr float offBeat = 0.84f;  // between the beats notes are a little softer, as hands play them
    for (const Score::Note& note : *notes) {
        const bool isOnBeat = std::abs(std::remainder(note.beat, 1.0)) < 1e-6;
        // Begin and roll are in beats too: with a roll of 0.1 the three notes of "1+3+5" start 0,
        // 0.1 and 0.2 beats late. The voice's index is the size of the list before the voice is
        // added below, so that order must stay.
        recipe.notes.push_back({note.beat + begin + note.order * roll, note.beats,
                                static_cast<float>(note.pitch), isOnBeat ? 1 : offBeat,
                                static_cast<int>(recipe.voices.size())});
    }
    recipe.voices.push_back(std::move(voice));
}

void SoundLists::ReadInstrument(std::string_view name, SoundVoice& voice) {
    const auto found = instruments.find(name);
    if (found == instruments.end()) return Complain(fmt::format("there is no instrument {}", name));
    if (const pugi::xml_attribute like = found->second.attribute("like")) ReadInstrument(like.value(), voice);
    ReadVoice(found->second, voice);
}

void SoundLists::ReadVoice(const pugi::xml_node& node, SoundVoice& voice) {
    for (const VoiceField& field : voiceNumbers) ReadInto(node, field.name.data(), voice.*field.number);
    if (const pugi::xml_attribute wave = node.attribute("wave");
        wave && !ParseName(wave.value(), waveNames, voice.wave))
        Complain(fmt::format("there is no wave {}", wave.value()));
    ReadInto(node, "band", voice.isBand);
    ReadNumbers(node, "slide", voice.slide);
    ReadNumbers(node, "cutoff", voice.cutoff);
    // No partials here leaves those taken over from the instrument; given ones replace them all.
    if (!node.attribute("partials")) return;
    voice.partials.clear();
    for (const std::string& text : Split(node.attribute("partials").value(), ",")) {
        std::vector<float> numbers;
        if (!ParseFloats(text, numbers) || numbers.size() != 3)
            return Complain("a partial has three numbers");
        voice.partials.push_back({numbers[0], numbers[1], numbers[2]});
    }
}

// Made at the first call and kept to the end of the program, so the pointers that FindSoundRecipe
// gives out stay valid.
const SoundLists& Lists() {
    static const SoundLists lists;
    return lists;
}

}  // namespace

const SoundRecipe* FindSoundRecipe(const std::string& name) {
    const auto found = Lists().recipes.find(name);
    return found == Lists().recipes.end() ? nullptr : &found->second;
}

}  // namespace lamp
