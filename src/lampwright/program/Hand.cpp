#include "lampwright/program/Hand.h"

#include <fmt/core.h>

#include "engine/Input.h"
#include "engine/MainLoop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"

namespace lamp {

// The last button of the frontmost canvas that has one: what confirms stands last.
void Hand::Act() {
    const std::vector<Canvas*>& canvases = Canvas::All();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        if (!(*canvas)->visible || (*canvas)->isInWorld) continue;
        const std::vector<Ref<Button>> buttons = (*canvas)->Object().AllBelow<Button>();
        for (auto button = buttons.rbegin(); button != buttons.rend(); ++button)
            if ((*button)->interactable) return input.Tap(Ref<SceneObject>(&(*button)->Object()));
    }
}

std::string Hand::State() const {
    return fmt::format("scene={} stage=0 kills=0", mainLoop.SceneName());
}

}  // namespace lamp
