#pragma once
#include "engine/MainLoop.h"

namespace lamp {

// The base of a manager of which the process has one: found in the loaded scenes or made on first use, it
// survives scene changes, and a second one destroys itself.
template <class T, class Base = Component>
class Singleton : public Base {
 public:
    static Ref<T> Instance() {
        if (instance) return instance;
        if (IsDestroyed) return {};
        instance = FindExistingInstance();
        if (!instance) instance = CreateNewInstance();
        return instance;
    }
    static Ref<T> FindExistingInstance() { return FindFirst<T>(); }
    static Ref<T> CreateNewInstance() { return SceneObject::Create(ClassOf<T>().name)->template Add<T>(); }

    void Created() override {
        const Ref<T> self = this->template Get<T>();
        if (!instance) {
            instance = self;
            this->Object().SurviveScenes();
        } else if (self != instance) {
            NotifyInstanceRepeated();
            return;
        }
        if (IsAwakened) return;
        SingletonAwakened();
        IsAwakened = true;
    }
    void Quitting() override { appIsClosing = true; }

    virtual void NotifyInstanceRepeated() { this->Object().Destroy(); }
    virtual void SingletonAwakened() {}
    virtual void SingletonStarted() {}
    virtual void SingletonDestroyed() {}

    inline static bool IsAwakened = false, IsStarted = false, IsDestroyed = false, appIsClosing = false;

 protected:
    inline static Ref<T> instance;
};

}  // namespace lamp
