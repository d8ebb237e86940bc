/*
 * Runs callbacks after a delay in real time. CallLater hands each one, with its due time, to a
 * single component that survives scene changes, and that component's Frame runs those that have
 * come due.
 */
#include "services/Later.h"

#include <algorithm>
#include <vector>

#include "engine/MainLoop.h"
#include "engine/base/Clock.h"

namespace lamp {

namespace {

// Lives across scenes, and anew with each start of the engine.
class LaterCalls final : public Component {
 public:
    void Add(double due, std::function<void()> call) { calls.push_back({due, std::move(call)}); }

    void Frame() override {
        // Due calls leave the list before the first one runs: a call may itself use CallLater,
        // which adds to `calls`.
        std::vector<Call> due;
        std::erase_if(calls, [&](Call& call) {
            if (call.due > clock.RealTime()) return false;
            due.push_back(std::move(call));
            return true;
        });
        // Stable, so that calls due at the same moment keep the order in which they were added.
        std::stable_sort(due.begin(), due.end(), [](const Call& a, const Call& b) { return a.due < b.due; });
        for (const Call& each : due) {
            // One call that throws must not cost the others their turn.
            try {
                each.call();
            } catch (const std::exception& error) {
                LogCallbackError(this, error.what());
            }
        }
    }

 private:
    struct Call {
        double due;
        std::function<void()> call;
    };
    std::vector<Call> calls;
};

}  // namespace

void CallLater(float seconds, std::function<void()> call) {
    static Ref<LaterCalls> calls;
    if (!calls) {
        const Ref<SceneObject> object = SceneObject::Create("Services");
        object->SurviveScenes();
        calls = object->Add<LaterCalls>();
    }
    calls->Add(clock.RealTime() + seconds, std::move(call));
}

}  // namespace lamp
