/*
 * Turns a path into one shared clip, and a clip into samples made on another thread, which callers
 * ask for again until they are there.
 */
#include "engine/sound/Sounds.h"

namespace lamp {

Sounds sounds;

std::shared_ptr<const SoundSamples> SoundClip::Samples() const {
    if (Made made = held.lock()) return made;
    if (!inTheMaking.valid())
        inTheMaking = std::async(std::launch::async, [recipe = recipe]() -> Made {
            return std::make_shared<const SoundSamples>(Synthesise(recipe));
        });
    if (inTheMaking.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {};
    // Taking the result leaves the future invalid, so music that was let go is made anew at the
    // next call.
    Made made = inTheMaking.get();
    held = made;
    if (!recipe.isMusic) kept = made;
    return made;
}

const SoundClip* Sounds::Find(std::string_view path) {
    // A path without a recipe is entered too, with a null clip, so the recipes are searched for it
    // only once.
    const auto [place, isNew] = known.try_emplace(std::string(path));
    if (isNew)
        if (const SoundRecipe* recipe = FindSoundRecipe(place->first))
            place->second = std::make_unique<const SoundClip>(*recipe);
    return place->second.get();
}

}  // namespace lamp
