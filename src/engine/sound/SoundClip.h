#pragma once
#include <future>
#include <memory>
#include <string>

#include "engine/FieldText.h"
#include "engine/sound/Synthesiser.h"

namespace lamp {

// One sound of the lists under assets/sounds/. Its length is known at once; what is heard is made when it is
// first needed.
class SoundClip {
 public:
    explicit SoundClip(const SoundRecipe& recipe) : recipe(recipe) {}

    // "Sound/BGM/Title", "Sound/EffectSound/Click"; always the same clip, none when there is no such sound.
    static std::shared_ptr<const SoundClip> Load(const std::string& path);

    const std::string& Name() const { return recipe.name; }
    float Length() const { return static_cast<float>(recipe.length); }  // seconds

    // Begins to make the samples, beside the game, and gives none until they are there. Music is large: it is
    // kept for only as long as somebody holds it.
    std::shared_ptr<const SoundSamples> Samples() const;

 private:
    using Made = std::shared_ptr<const SoundSamples>;
    const SoundRecipe recipe;
    mutable std::future<Made> inTheMaking;
    mutable Made kept;
    mutable std::weak_ptr<const SoundSamples> held;
};

template <>
struct FieldText<std::shared_ptr<const SoundClip>> {
    static bool Parse(std::string_view text, std::shared_ptr<const SoundClip>& value) {
        value = SoundClip::Load(std::string(text));
        return value || text.empty();
    }
};

}  // namespace lamp
