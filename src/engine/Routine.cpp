#include "engine/Routine.h"

#include <algorithm>

#include "engine/Component.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace lamp {

Routines routines;

// Frames add up in floating point; a wait of three frames must not last four.
constexpr double timeTolerance = 1e-5;

struct RoutineState {
    enum class WaitKind { Frame, GameTime, RealTime, Other };

    std::coroutine_handle<Routine::promise_type> handle;
    Ref<Component> owner;
    WaitKind wait = WaitKind::Frame;
    double due = 0;
    int64_t reachedAt = 0;  // the frame in which the wait began
    std::shared_ptr<RoutineState> other;
    bool isInProgress = false;
    bool isEnding = false;  // stopped while in progress: ends at its next wait
    bool hasEnded = false;
    bool hasFailed = false;

    void BeginWait(WaitKind kind, double until = 0) {
        wait = kind;
        due = until;
        reachedAt = clock.FrameCount();
    }
    // The next wait of a loop begins when the last one was due, not in the frame that noticed it: what is
    // done every tenth of a second keeps its pace however long the frames are.
    void BeginTimedWait(WaitKind kind, float seconds) {
        const bool isReal = kind == WaitKind::RealTime;
        const double now = isReal ? clock.RealTime() : clock.GameTime();
        const double frame = isReal ? clock.RealFrameTime() : clock.FrameTime();
        BeginWait(kind, (wait == kind ? std::max(due, now - frame) : now) + seconds);
    }
    bool IsDue() const {
        if (clock.FrameCount() <= reachedAt) return false;
        switch (wait) {
            case WaitKind::Frame:
                return true;
            case WaitKind::GameTime:
                return clock.GameTime() + timeTolerance >= due;
            case WaitKind::RealTime:
                return clock.RealTime() + timeTolerance >= due;
            case WaitKind::Other:
                return false;  // the other one's end resumes it
        }
        return false;
    }
};

bool RoutineHandle::IsRunning() const {
    return state && !state->hasEnded && !state->isEnding;
}

void Routine::promise_type::unhandled_exception() {
    state->hasFailed = true;
    try {
        throw;
    } catch (const std::exception& error) {
        LogCallbackError(state->owner.Get(), error.what());
    } catch (...) {
        LogCallbackError(state->owner.Get(), "unknown exception");
    }
}

Routine::promise_type::Wait Routine::promise_type::await_transform(NextFrame) {
    state->BeginWait(RoutineState::WaitKind::Frame);
    return {false};
}

Routine::promise_type::Wait Routine::promise_type::await_transform(Seconds wait) {
    state->BeginTimedWait(RoutineState::WaitKind::GameTime, wait.seconds);
    return {false};
}

Routine::promise_type::Wait Routine::promise_type::await_transform(RealSeconds wait) {
    state->BeginTimedWait(RoutineState::WaitKind::RealTime, wait.seconds);
    return {false};
}

Routine::promise_type::Wait Routine::promise_type::await_transform(const RoutineHandle& other) {
    if (!other.IsRunning()) {
        state->BeginWait(RoutineState::WaitKind::Frame);
        return {true};
    }
    state->BeginWait(RoutineState::WaitKind::Other);
    state->other = other.state;
    return {false};
}

RoutineHandle Routines::Start(Component& owner, Routine routine) {
    if (!owner.IsRunning()) {
        log.Warning("no routine starts on a hidden or disabled component: " + owner.Object().Path());
        return {};
    }
    auto state = std::make_shared<RoutineState>();
    state->handle = std::exchange(routine.handle, nullptr);
    state->handle.promise().state = state.get();
    state->owner = Ref<Component>(&owner);
    ++owner.routineCount;
    running.push_back(state);
    Resume(state);
    return RoutineHandle(state);
}

void Routines::Stop(const RoutineHandle& handle) {
    if (!handle.IsRunning()) return;
    const std::shared_ptr<RoutineState> state = handle.state;
    if (state->isInProgress)
        state->isEnding = true;
    else
        End(state, false);
}

void Routines::StopAll(const Component& owner) {
    if (owner.routineCount == 0) return;
    const auto taken = running;
    for (const auto& state : taken)
        if (state->owner == &owner) Stop(RoutineHandle(state));
}

void Routines::RunDue() {
    // One that starts meanwhile stands behind the end; what has ended stays in the list until the walk is
    // over.
    const size_t count = running.size();
    for (size_t i = 0; i < count; ++i)
        if (const auto state = running[i]; !state->hasEnded && !state->isInProgress && state->IsDue())
            Resume(state);
    std::erase_if(running, [](const auto& state) { return state->hasEnded; });
}

void Routines::Resume(const std::shared_ptr<RoutineState>& state) {
    state->isInProgress = true;
    state->handle.resume();
    state->isInProgress = false;
    if (state->handle.done())
        End(state, !state->hasFailed && !state->isEnding);
    else if (state->isEnding)
        End(state, false);
}

void Routines::End(const std::shared_ptr<RoutineState>& state, bool completed) {
    if (state->hasEnded) return;
    state->hasEnded = true;
    // The component's memory stays until the end of the frame, also when it is destroyed by now.
    std::exchange(state->handle, nullptr).destroy();
    if (Component* owner = state->owner.Get()) --owner->routineCount;
    for (size_t i = 0; i < running.size(); ++i) {
        const auto waiting = running[i];
        if (waiting->hasEnded || waiting->other != state) continue;
        waiting->other = nullptr;
        if (completed)
            Resume(waiting);
        else
            Stop(RoutineHandle(waiting));
    }
}

}  // namespace lamp
