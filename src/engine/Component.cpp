/*
 * Names the place of a failed callback in the log, and carries a component's own switch on to the
 * scene.
 */
#include "engine/Component.h"

#include "engine/MainLoop.h"
#include "engine/base/Log.h"

namespace lamp {

void LogCallbackError(const Entity* owner, const char* what) {
    std::string place;
    // An owner that is null or of neither kind leaves the place empty, and the message is still
    // logged.
    if (const auto* component = dynamic_cast<const Component*>(owner))
        place = component->Object().Path() + " (" + component->Class().name + "): ";
    else if (const auto* object = dynamic_cast<const SceneObject*>(owner))
        place = object->Path() + ": ";
    log.Error(place + what);
}

const Entity* CallbackOwner::AsEntity() const {
    return life.IsAlive() ? life.Get()->GetEntity() : nullptr;
}

void Component::SetEnabled(bool on) {
    if (on == isEnabled) return;
    isEnabled = on;
    // On a hidden object only the switch changes; nothing is woken or put to sleep.
    if (!Object().IsShown()) return;
    if (on)
        SceneObject::Wake({this});
    else
        SceneObject::Sleep({this});
}

}  // namespace lamp
