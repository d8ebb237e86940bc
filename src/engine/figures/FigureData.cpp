/*
 * Answers questions about a figure's description: its parts and clips by name, the value of a
 * track at a time, and what each part wears in a skin. A skin is found in the list or made from a
 * rule whose pattern fits the name; Fit reads a word and a number from the name, and Make uses
 * them to choose pictures, colours and sizes. Dressed then lays the skin over the parts' own
 * looks.
 */
#include "engine/figures/FigureData.h"

#include <algorithm>
#include <mutex>
#include <numbers>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/drawing/Pictures.h"

namespace lamp {
namespace {

// Gives an iterator to the first match, or the list's end, which the caller must test for.
template <class List>
auto Named(const List& list, std::string_view name) {
    return std::ranges::find_if(list, [&](const auto& item) { return item.name == name; });
}

// The word points into the rule's names and is valid only as long as the rule.
struct Match {
    std::string_view word;
    size_t number = 1;
};

// The longest of the names that the text begins with: "Lamplighter" rather than "Lamp".
const std::string* LongestName(const std::vector<std::string>& names, std::string_view text) {
    const std::string* longest = nullptr;
    for (const std::string& name : names) {
        if (text.starts_with(name) && (!longest || name.size() > longest->size())) longest = &name;
    }
    return longest;
}

// Eats the name piece by piece along the pattern. With "*_#" and the names Lamp and Lamplighter,
// "Lamplighter_12" gives that word and first its place 2, then the written 12 in its stead. It
// never goes back to try a shorter name.
std::optional<Match> Fit(const SkinRule& rule, std::string_view skin) {
    Match match;
    for (const char expected : rule.pattern) {
        size_t length = 1;
        if (expected == '*') {
            const std::string* name = LongestName(rule.names, skin);
            if (!name) return {};
            match = {*name, static_cast<size_t>(name - rule.names.data()) + 1};
            length = name->size();
        } else if (expected == '#') {
            length = std::min(skin.find_first_not_of("0123456789"), skin.size());
            const std::optional<int64_t> number = ParseInteger(skin.substr(0, length));
            if (!number) return {};
            match.number = static_cast<size_t>(*number);
        } else if (skin.empty() || skin.front() != expected) {
            return {};
        }
        skin.remove_prefix(length);
    }
    // Anything left over means that the rule doesn't fit.
    return skin.empty() ? std::optional(match) : std::nullopt;
}

}  // namespace

SkinRef SkinRule::Make(std::string_view name) const {
    const std::optional<Match> match = Fit(*this, name);
    if (!match) return nullptr;
    auto skin = std::make_shared<FigureSkin>(std::string(name));
    for (const Choice& choice : choices) {
        const auto pick = [&](const auto& list) {
            // Numbers count from 1 and go round: of three entries, 1 takes the first and 5 the
            // second. Adding the size before taking 1 off keeps 0 from wrapping below zero; it
            // takes the last. An empty list must not get here, as it would divide by zero.
            return list[(match->number + list.size() - 1) % list.size()];
        };
        FigureSkin::Look look{choice.part, {}, {}, 1};
        if (!choice.pictures.empty()) look.picture = Replaced(pick(choice.pictures), "*", match->word);
        if (!choice.colours.empty()) look.colour = pick(choice.colours);
        if (!choice.sizes.empty()) look.size = pick(choice.sizes);
        skin->Add(std::move(look));
    }
    return skin;
}

// Without keys the value swings: with rest 0, swing 10, waves 2, phase 0 and length 4, time 0.5 is
// a quarter turn and gives 10. The length must not be 0 there.
float FigureTrack::At(float time, float length) const {
    if (keys.empty()) {
        const float turns = waves * time / length + phase;
        return rest + swing * std::sin(2 * std::numbers::pi_v<float> * turns);
    }
    // Keys must be sorted by time. This finds the first one strictly later, so the division below
    // is never by zero; before the first and after the last key their values hold.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key& last = *std::prev(next);
    const float part = (time - last.time) / (next->time - last.time);
    return last.value + (next->value - last.value) * Eased(next->ease, part);
}

const Picture* FigureSpray::Shown() const {
    if (!isKnown) shown = pictures.Find(picture);
    // Set even when nothing was found, so a missing picture is looked up only once.
    isKnown = true;
    return shown;
}

const FigureClip* FigureData::Clip(std::string_view name) const {
    const auto clip = Named(clips, name);
    return clip == clips.end() ? nullptr : &*clip;
}

float FigureData::ClipLength(std::string_view name) const {
    const FigureClip* clip = Clip(name);
    return clip ? clip->length : 0;
}

int FigureData::Part(std::string_view name) const {
    const auto part = Named(parts, name);
    return part == parts.end() ? -1 : static_cast<int>(part - parts.begin());
}

SkinRef FigureData::Skin(std::string_view name) const {
    const auto listed =
        std::ranges::find_if(skins, [&](const SkinRef& skin) { return skin->Name() == name; });
    if (listed != skins.end()) return *listed;
    // One lock for all figures, because this const method adds to `made`. The listed skins are
    // only read and need none.
    static std::mutex lock;  // of what was made
    const std::scoped_lock locked(lock);
    if (const auto known = made.find(std::string(name)); known != made.end()) return known->second;
    // A figure's own rules stand after those of the figure it is like, and win over them.
    for (auto rule = rules.rbegin(); rule != rules.rend(); ++rule) {
        // Kept by name, so all who ask for it share one skin and see changes made to it. A name
        // that fits no rule is tried afresh each time.
        if (const SkinRef skin = rule->Make(name)) return made[std::string(name)] = skin;
    }
    return nullptr;
}

std::vector<FigureSkin::Look> FigureData::Dressed(const FigureSkin* skin) const {
    std::vector<FigureSkin::Look> dressed;
    for (const FigurePart& part : parts) dressed.push_back({part.name, part.picture, part.colour});
    if (!skin) return dressed;
    for (const FigureSkin::Look& look : skin->Looks()) {
        const int part = Part(look.part);
        // A skin may name parts that this figure lacks; they are passed over.
        if (part < 0) continue;
        if (look.picture) dressed[part].picture = look.picture;
        // Multiplies the part's own colour, not the one set so far, so of two looks for one part
        // the later decides colour and size. A picture stays unless the look brings another.
        dressed[part].colour = parts[part].colour * look.colour;
        dressed[part].size = look.size;
    }
    return dressed;
}

}  // namespace lamp
