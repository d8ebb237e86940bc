/*
 * Keeps one clip per path and has its samples made on another thread; callers ask Samples again
 * until it gives some.
 */
#include "engine/sound/SoundClip.h"

#include <unordered_map>

namespace lamp {

std::shared_ptr<const SoundClip> SoundClip::Load(const std::string& path) {
    static std::unordered_map<std::string, std::shared_ptr<const SoundClip>> known;
    // An unknown path is remembered too, as an empty pointer.
    const auto [place, isNew] = known.try_emplace(path);
    if (isNew)
        if (const SoundRecipe* recipe = FindSoundRecipe(path))
            place->second = std::make_shared<const SoundClip>(*recipe);
    return place->second;
}

std::shared_ptr<const SoundSamples> SoundClip::Samples() const {
    if (Made made = held.lock()) return made;
    if (!inTheMaking.valid())
        inTheMaking = std::async(std::launch::async, [this]() -> Made {
            return std::make_shared<const SoundSamples>(Synthesise(recipe));
        });
    if (inTheMaking.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {};
    // This empties the future, so music that everybody has let go of can be made anew.
    Made made = inTheMaking.get();
    held = made;
    if (!recipe.isMusic) kept = made;
    return made;
}

}  // namespace lamp
