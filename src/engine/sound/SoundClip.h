#pragma once
#include <memory>
#include <string>

namespace lamp {

// A sound, made from its recipe under assets/sounds/ when it is first heard.
class SoundClip {
 public:
    // "Sound/BGM/Title", "Sound/EffectSound/Click"; none when there is no such recipe.
    static std::shared_ptr<const SoundClip> Load(const std::string& path);

    const std::string& Name() const { return name; }
    float Length() const { return length; }  // seconds

 private:
    std::string name;
    float length = 0;
};

}  // namespace lamp
