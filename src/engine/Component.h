#pragma once
#include <memory>
#include <vector>

#include "engine/Classes.h"
#include "engine/Ref.h"
#include "engine/Routine.h"

namespace lamp {

class SceneObject;

// A piece of behaviour on a scene object. The engine calls only those callbacks that a class has; they are
// public, so that it can see which. An exception ends the one callback and is logged.
class Component : public Entity {
 public:
    virtual void Created() {}    // once, with every preset field and reference of its template filled
    virtual void Enabled() {}    // each time it becomes shown and enabled
    virtual void Started() {}    // once, later in the frame in which it was first enabled
    virtual void FixedStep() {}  // every 0.02 s of real time
    virtual void Frame() {}
    virtual void Animate() {}  // figures: between the frame's routines and its late frame
    virtual void LateFrame() {}
    virtual void Disabled() {}  // its routines have ended, its event subscriptions stay
    virtual void Destroyed() {}
    virtual void Paused(bool) {}
    virtual void Focused(bool) {}
    virtual void Quitting() {}

    // The object that it belongs to; there always is one.
    SceneObject& Object() const { return *object; }
    const ClassInfo& Class() const { return *classInfo; }

    bool IsEnabled() const { return isEnabled; }  // its own switch
    void SetEnabled(bool on);
    bool IsRunning() const { return isRunning; }  // enabled, on a shown object

    // A routine's first part runs inside Start. It ends when it is stopped, and when the component is
    // disabled, hidden or destroyed.
    RoutineHandle Start(Routine routine) { return routines.Start(*this, std::move(routine)); }
    void Stop(RoutineHandle handle) { routines.Stop(handle); }
    void StopAllRoutines() { routines.StopAll(*this); }

    // Neighbours, as SceneObject has them.
    template <class T>
    Ref<T> Get() const;
    template <class T>
    Ref<T> GetOrAdd() const;
    template <class T>
    Ref<T> GetAbove() const;
    template <class T>
    Ref<T> GetBelow(bool hidden = false) const;

 private:
    friend class SceneObject;
    friend class MainLoop;
    friend class Routines;
    SceneObject* object = nullptr;
    const ClassInfo* classInfo = nullptr;
    int phaseSlots[4] = {-1, -1, -1, -1};
    int routineCount = 0;
    bool isEnabled = true;
    bool isRunning = false;
    bool isCreated = false;
    bool isStarted = false;
    bool isStartDue = false;
};

template <class T>
unsigned CallbacksOf() {
    return (std::is_same_v<decltype(&T::FixedStep), void (Component::*)()> ? 0u : ClassInfo::FixedStep) |
           (std::is_same_v<decltype(&T::Frame), void (Component::*)()> ? 0u : ClassInfo::Frame) |
           (std::is_same_v<decltype(&T::Animate), void (Component::*)()> ? 0u : ClassInfo::Animate) |
           (std::is_same_v<decltype(&T::LateFrame), void (Component::*)()> ? 0u : ClassInfo::LateFrame);
}

template <class T>
std::unique_ptr<Component> MakeComponent() {
    return std::make_unique<T>();
}

}  // namespace lamp

#include "engine/SceneObject.h"
