#include "engine/figures/FigureData.h"

#include <algorithm>
#include <numbers>

#include "engine/base/Numbers.h"

namespace lamp {
namespace {

template <class List>
auto Named(const List& list, std::string_view name) {
    return std::ranges::find_if(list, [&](const auto& item) { return item.name == name; });
}

// The same on every machine, which std::hash does not promise: a name keeps its look.
size_t Number(std::string_view text) {
    uint32_t hash = 2166136261u;
    for (const char c : text) hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
    return hash;
}

// The number that the rule finds in the name.
std::optional<size_t> Match(const SkinRule& rule, std::string_view name) {
    if (name.size() <= rule.before.size() + rule.after.size()) return {};
    if (!name.starts_with(rule.before) || !name.ends_with(rule.after)) return {};
    const std::string_view middle =
        name.substr(rule.before.size(), name.size() - rule.before.size() - rule.after.size());
    if (!rule.isNumbered) return Number(middle);
    const std::optional<int64_t> number = ParseInteger(middle);
    if (!number || *number < 0) return {};
    return static_cast<size_t>(*number);
}

SkinRef Make(const SkinRule& rule, std::string_view name, size_t number) {
    auto skin = std::make_shared<FigureSkin>(std::string(name));
    for (const SkinRule::Choice& choice : rule.choices) {
        const auto pick = [&](const auto& list) { return list[(number + list.size() - 1) % list.size()]; };
        FigureSkin::Look look{choice.part, {}, {}, 1};
        if (!choice.pictures.empty()) look.picture = pick(choice.pictures);
        if (!choice.colours.empty()) look.colour = pick(choice.colours);
        if (!choice.sizes.empty()) look.size = pick(choice.sizes);
        skin->Add(std::move(look));
    }
    return skin;
}

}  // namespace

float FigureTrack::At(float time, float length) const {
    if (keys.empty()) {
        const float turns = waves * time / length + phase;
        return rest + swing * std::sin(2 * std::numbers::pi_v<float> * turns);
    }
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key& last = *std::prev(next);
    const float part = (time - last.time) / (next->time - last.time);
    return last.value + (next->value - last.value) * Eased(next->ease, part);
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
    if (const auto known = made.find(std::string(name)); known != made.end()) return known->second;
    // A figure's own rules stand after those of the figure it is like, and win over them.
    for (auto rule = rules.rbegin(); rule != rules.rend(); ++rule) {
        if (const auto number = Match(*rule, name))
            return made[std::string(name)] = Make(*rule, name, *number);
    }
    return nullptr;
}

}  // namespace lamp
