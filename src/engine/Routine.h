#pragma once
#include <coroutine>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/Ref.h"

namespace lamp {

class Component;
struct RoutineState;

// Waits of a routine. Each is a value: keep it in a field, use it in many routines.
struct NextFrame {};
struct Seconds {
    explicit Seconds(float seconds) : seconds(seconds) {}
    float seconds;  // of game time
};
struct RealSeconds {
    explicit RealSeconds(float seconds) : seconds(seconds) {}
    float seconds;
};

// A started routine. Held by anybody, it keeps nothing running.
class RoutineHandle {
 public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineState> state) : state(std::move(state)) {}
    bool IsRunning() const;

 private:
    friend class Routines;
    friend class Routine;
    std::shared_ptr<RoutineState> state;
};

// What a resumable member function of a component returns; Component::Start runs it.
class Routine {
 public:
    struct promise_type {
        RoutineState* state = nullptr;

        Routine get_return_object() {
            return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();

        struct Wait {
            bool isReady;
            bool await_ready() const noexcept { return isReady; }
            void await_suspend(std::coroutine_handle<>) const noexcept {}
            void await_resume() const noexcept {}
        };
        Wait await_transform(NextFrame);
        Wait await_transform(Seconds wait);
        Wait await_transform(RealSeconds wait);
        Wait await_transform(const RoutineHandle& other);
    };

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (handle) handle.destroy();
    }

 private:
    friend class Routines;
    explicit Routine(std::coroutine_handle<promise_type> handle) : handle(handle) {}
    std::coroutine_handle<promise_type> handle;
};

// All running routines, in the order in which they were started.
class Routines {
 public:
    RoutineHandle Start(Component& owner, Routine routine);
    void Stop(const RoutineHandle& handle);
    void StopAll(const Component& owner);
    void RunDue();

 private:
    void Resume(const std::shared_ptr<RoutineState>& state);
    void End(const std::shared_ptr<RoutineState>& state, bool completed);

    std::vector<std::shared_ptr<RoutineState>> running;
};

extern Routines routines;

}  // namespace lamp
