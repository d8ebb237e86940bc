#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/SceneObject.h"

namespace lamp {

// Sample contents of a screen, so that it can be looked at without playing up to it. In the screen's own
// folder, in a file called like CardSamples.cpp:
//
//     SAMPLE(UIConfirmPopup, [](Ref<CUIConfirmPopup> popup) { popup->Setup("", "Quit?"); })
//
// The name is the template's; another sample of the same screen adds to it: SAMPLE(UIShopPopup.Jewels, ...).
// A popup is shown by the popup manager, anything else is a copy in the middle.
class Samples {
 public:
    using Fill = std::function<void(const Ref<SceneObject>&)>;

    static void Add(std::string name, Fill fill);
    static const Fill* Find(const std::string& name);
    static std::vector<std::string> Names();

    template <class T>
    static bool Register(std::string name, void (*fill)(Ref<T>)) {
        Add(std::move(name), [fill](const Ref<SceneObject>& object) { fill(object->Get<T>()); });
        return true;
    }
};

#define SAMPLE(Name, ...)                                                \
    [[maybe_unused]] static const bool LAMP_JOIN(sampled, __COUNTER__) = \
        ::lamp::Samples::Register(#Name, +__VA_ARGS__);

}  // namespace lamp
