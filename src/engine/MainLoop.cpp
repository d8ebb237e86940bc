/*
 * Drives a frame from input through the component phases, routines and motions to drawing, then
 * frees what was destroyed and changes the scene. Components enter by Join, which lists them for
 * their phases and queues their start; a phase passes over those not yet started, so RunStarts
 * runs several times within a frame. Leave and Bury act on lists and references at once, while
 * memory waits for ClearGraves. A standard exception from a component callback is logged and ends
 * only that call.
 */
#include "engine/MainLoop.h"

#include "engine/Assets.h"
#include "engine/Input.h"
#include "engine/Routine.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/drawing/Screen.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Touches.h"

namespace lamp {

MainLoop mainLoop;

MainLoop::MainLoop() : world(std::make_unique<SceneObject>()) {
    world->isShown = true;
    const auto makeRoot = [this](const char* name, bool shown) {
        auto root = std::make_unique<SceneObject>();
        SceneObject* made = root.get();
        made->name = name;
        made->isActive = shown;
        world->Adopt(std::move(root));
        return made;
    };
    surviving = makeRoot("surviving", true);
    scene = makeRoot("scene", true);
    templates = makeRoot("templates", false);
}

MainLoop::~MainLoop() = default;

void MainLoop::RunFrame(double realSeconds) {
    if (isPaused || hasQuit) return;
    clock.BeginFrame(realSeconds);
    input.BeginFrame();
    RunFixedSteps(realSeconds);
    RunStarts();
    RunPhase(Frames, &Component::Frame);
    routines.RunDue();
    RunPhase(Animations, &Component::Animate);
    motions.RunFrame();
    // Components that Frame, a routine or a motion brought in get Started here, in time for
    // LateFrame of the same frame.
    RunStarts();
    RunPhase(LateFrames, &Component::LateFrame);
    RunStarts();
    touches.DropHidden();
    RebuildShown();
    screen.Draw();
    settings.Flush();
    ClearGraves();
    if (!nextScene.empty()) ChangeScene();
}

void MainLoop::Advance(double realSeconds) {
    constexpr double frame = 1.0 / 60;
    // Rounds to whole frames: 0.03 s leaves 0.0133 after the first, more than half a frame, and so
    // runs two; 0.02 s runs one.
    for (double left = realSeconds; left > frame / 2; left -= frame) RunFrame(frame);
}

void MainLoop::RunFixedSteps(double realSeconds) {
    // What is left over counts toward the next frame. The cap keeps one long frame from causing a
    // flood of steps.
    stepTimeLeft += std::min(realSeconds, Clock::longestFrame);
    constexpr double tolerance = 1e-9;
    while (stepTimeLeft + tolerance >= Clock::fixedStep) {
        stepTimeLeft -= Clock::fixedStep;
        RunStarts();
        RunPhase(FixedSteps, &Component::FixedStep);
    }
}

void MainLoop::RunStarts() {
    // The size is read anew each time: Started may bring in components, which then start in this
    // same walk.
    for (size_t i = 0; i < startsDue.size(); ++i) {
        if (!startsDue[i]) continue;
        Component& component = *startsDue[i];
        // Cleared even when the start is skipped, or Join could not queue a component that is
        // hidden now and shown later.
        component.isStartDue = false;
        if (!component.isRunning || component.isStarted) continue;
        component.isStarted = true;
        Call(component, &Component::Started);
    }
    startsDue.clear();
}

// Those that join meanwhile wait for the next time.
void MainLoop::RunPhase(Phase phase, void (Component::*callback)()) {
    auto& list = phases[phase];
    const size_t count = list.size();
    for (size_t i = 0; i < count; ++i)
        if (Component* component = list[i]; component && component->isStarted) Call(*component, callback);
    // Closes the gaps that Leave made: A, none, C becomes A, C, and the slot of C goes from 2 to
    // 1.
    size_t kept = 0;
    for (Component* component : list) {
        if (!component) continue;
        component->phaseSlots[phase] = static_cast<int>(kept);
        list[kept++] = component;
    }
    list.resize(kept);
}

void MainLoop::Call(Component& component, void (Component::*callback)()) {
    try {
        (component.*callback)();
    } catch (const std::exception& error) {
        LogCallbackError(&component, error.what());
    }
}

void MainLoop::Join(Component& component) {
    // In the order of Phase, since one index serves both.
    constexpr unsigned flags[] = {ClassInfo::FixedStep, ClassInfo::Frame, ClassInfo::LateFrame,
                                  ClassInfo::Animate};
    for (int phase = 0; phase < 4; ++phase) {
        if (!(component.Class().callbacks & flags[phase])) continue;
        component.phaseSlots[phase] = static_cast<int>(phases[phase].size());
        phases[phase].push_back(&component);
    }
    if (component.isStarted || component.isStartDue) return;
    component.isStartDue = true;
    startsDue.push_back(&component);
}

// Empties the slot without moving the others, as a walk over the list may be under way. A second
// call finds -1 and does nothing.
void MainLoop::Leave(Component& component) {
    for (int phase = 0; phase < 4; ++phase)
        if (const int slot = std::exchange(component.phaseSlots[phase], -1); slot >= 0)
            phases[phase][slot] = nullptr;
}

void MainLoop::Bury(std::unique_ptr<SceneObject> object) {
    object->EndAllLives();
    graves.push_back(std::move(object));
}

void MainLoop::ClearGraves() {
    // Destroyed may bury more objects, hence the loop. A batch is freed only after its callbacks
    // have run, so they can still reach one another's memory.
    while (!graves.empty()) {
        const auto taken = std::exchange(graves, {});
        for (const auto& object : taken) {
            std::vector<Component*> ended;
            object->CollectComponents(ended);
            for (Component* component : ended)
                if (component->isCreated) Call(*component, &Component::Destroyed);
        }
    }
}

SceneObject& MainLoop::RootFor(const SceneObject& object) {
    return object.IsBelow(*surviving) ? *surviving : *scene;
}

void MainLoop::LoadScene(std::string name) {
    nextScene = std::move(name);
}

void MainLoop::ChangeScene() {
    // Taken before the old scene goes, so a LoadScene called from Destroyed is kept for the end of
    // the next frame.
    sceneName = std::exchange(nextScene, {});
    for (const Ref<SceneObject>& object : scene->Children()) object->Destroy();
    ClearGraves();
    if (const Ref<SceneObject> made = assets.Template("Scenes/" + sceneName)) SceneObject::Copy(made);
    screen.Hold();
}

void MainLoop::TellAll(const std::function<void(Component&)>& tell) {
    std::vector<Component*> all;
    surviving->CollectComponents(all);
    scene->CollectComponents(all);
    // A component destroyed by an earlier call is passed over.
    for (Component* component : all) {
        if (!component->isCreated || !component->IsAlive()) continue;
        try {
            tell(*component);
        } catch (const std::exception& error) {
            LogCallbackError(component, error.what());
        }
    }
}

void MainLoop::Pause(bool on) {
    if (on == isPaused) return;
    isPaused = on;
    TellAll([on](Component& component) { component.Paused(on); });
    settings.Flush();
}

void MainLoop::Focus(bool on) {
    TellAll([on](Component& component) { component.Focused(on); });
}

void MainLoop::Quit() {
    if (hasQuit) return;
    hasQuit = true;
    TellAll([](Component& component) { component.Quitting(); });
    settings.Flush();
}

void MainLoop::EndAll() {
    for (SceneObject* root : {scene, surviving, templates})
        for (const Ref<SceneObject>& object : root->Children()) object->Destroy();
    ClearGraves();
    // Comes after ClearGraves, since Destroyed may have queued starts or asked for a scene.
    startsDue.clear();
    sceneName.clear();
    nextScene.clear();
    stepTimeLeft = 0;
    isPaused = hasQuit = false;
}

}  // namespace lamp
