#pragma once
#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/FieldText.h"
#include "engine/sound/Synthesiser.h"

namespace lamp {

// One sound of the lists. Its length is known at once; what is heard is made when it is first needed.
class SoundClip {
 public:
    explicit SoundClip(const SoundRecipe& recipe) : recipe(recipe) {}

    const std::string& Name() const { return recipe.name; }
    double Length() const { return recipe.length; }
    bool IsMusic() const { return recipe.isMusic; }

    // Begins to make the samples, beside the game, and gives none until they are there. Music is large: it is
    // kept for only as long as somebody holds it.
    std::shared_ptr<const SoundSamples> Samples() const;

 private:
    using Made = std::shared_ptr<const SoundSamples>;
    const SoundRecipe& recipe;
    mutable std::future<Made> inTheMaking;
    mutable Made kept;
    mutable std::weak_ptr<const SoundSamples> held;
};

// All sounds by path: "Sound/BGM/Title".
class Sounds {
 public:
    const SoundClip* Find(std::string_view path);  // none when there is no such sound

 private:
    std::unordered_map<std::string, std::unique_ptr<const SoundClip>> known;
};

extern Sounds sounds;

template <>
struct FieldText<const SoundClip*> {
    static bool Parse(std::string_view text, const SoundClip*& value) {
        value = sounds.Find(text);
        return value || text.empty();
    }
};

}  // namespace lamp
