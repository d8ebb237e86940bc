#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/SceneObject.h"

namespace lamp {

// Runs the frames: the order of everything that happens in one stands in RunFrame. Scenes, the list of what
// is called each step and frame, and the memory of what was destroyed belong to it.
class MainLoop {
 public:
    MainLoop();
    ~MainLoop();

    void RunFrame(double realSeconds);
    // Frames of 1/60 s for so long, as fast as the machine can.
    void Advance(double realSeconds);

    // Acts after the running frame: the old scene is destroyed whole, then the new one comes into being.
    void LoadScene(std::string name);
    const std::string& SceneName() const { return sceneName; }

    // What the device reports. Between Pause(true) and Pause(false) nothing runs and no game time passes.
    void Pause(bool on);
    void Focus(bool on);
    void Quit();  // every component hears of it; frames end with it

    // Destroys all scenes and everything that survived them, as the end of the process does.
    void EndAll();

    template <class T>
    Ref<T> FindFirst() const {  // on a shown object of all loaded scenes
        for (const SceneObject* root : {surviving, scene})
            if (Ref<T> found = root->GetBelow<T>()) return found;
        return {};
    }

    // The engine's own side.
    SceneObject& SceneRoot() { return *scene; }
    SceneObject& SurvivingRoot() { return *surviving; }
    SceneObject& RootFor(const SceneObject& object);  // for one that loses its parent
    SceneObject& TemplateRoot() { return *templates; }
    void Join(Component& component);
    void Leave(Component& component);
    void Bury(std::unique_ptr<SceneObject> object);
    void Call(Component& component, void (Component::*callback)());
    template <class Use>
    void WithScratch(Use use) {  // a list that keeps its memory from one call to the next
        std::vector<Component*> list;
        if (!scratch.empty()) {
            list = std::move(scratch.back());
            scratch.pop_back();
        }
        use(list);
        list.clear();
        scratch.push_back(std::move(list));
    }

 private:
    enum Phase { FixedSteps, Frames, LateFrames, Animations };

    void RunStarts();
    void RunPhase(Phase phase, void (Component::*callback)());
    void RunFixedSteps(double realSeconds);
    void ClearGraves();
    void ChangeScene();
    void TellAll(const std::function<void(Component&)>& tell);

    std::unique_ptr<SceneObject> world;  // holds the three below
    SceneObject* scene = nullptr;
    SceneObject* surviving = nullptr;
    SceneObject* templates = nullptr;  // never shown: what copies are made of
    std::array<std::vector<Component*>, 4> phases;
    std::vector<Ref<Component>> startsDue;
    std::vector<std::unique_ptr<SceneObject>> graves;
    std::vector<std::vector<Component*>> scratch;
    double stepTimeLeft = 0;
    std::string sceneName, nextScene;
    bool isPaused = false;
    bool hasQuit = false;
};

extern MainLoop mainLoop;

inline void LoadScene(std::string name) {
    mainLoop.LoadScene(std::move(name));
}
template <class T>
Ref<T> FindFirst() {
    return mainLoop.FindFirst<T>();
}

}  // namespace lamp
