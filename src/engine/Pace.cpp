/*
 * Wraps a frame of the main loop in the pacing of a window: polls the screen, notices a sleep of
 * the machine, measures the time since the last frame and waits out the rest.
 */
#include "engine/Pace.h"

#include <thread>

#include "engine/Assets.h"
#include "engine/MainLoop.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/drawing/Screen.h"

namespace lamp {

Pace pace;

void Pace::RunFrame() {
    screen.Poll();
    PauseForSleep();
    const Steady::time_point now = Steady::now();
    // The first frame has no predecessor and so lasts 0.
    const Steady::time_point before = last == Steady::time_point() ? now : last;
    last = now;
    mainLoop.RunFrame(screen.IsHeld() ? 0 : std::chrono::duration<double>(now - before).count());
    if (isLoading) return;
    if (HasTimeLeft()) assets.LoadAhead();
    // Counted from the start of the frame: at a rate of 50, one that took 5 ms sleeps about 15.
    std::this_thread::sleep_until(
        now + std::chrono::duration<double>(1.0 / std::max(application.TargetFrameRate(), 1)));
}

bool Pace::IsDrawingDue() {
    constexpr std::chrono::milliseconds betweenDrawings{16};
    const Steady::time_point now = Steady::now();
    if (isLoading && now - lastDrawn < betweenDrawings) return false;
    lastDrawn = now;
    return true;
}

bool Pace::HasTimeLeft() const {
    constexpr std::chrono::milliseconds share{6};
    return last == Steady::time_point() || Steady::now() - last < share;
}

void Pace::PauseForSleep() {
    // A gap of 5 s only tells the screen; one of 12 s also pauses and resumes the game.
    constexpr double shortestSleep = 3, longestWake = 10;
    const DateTime now = clock.UtcNow(), before = std::exchange(lastSeen, now);
    const double away = before == DateTime() ? 0 : now.SecondsSince(before);
    if (away >= shortestSleep) screen.MachineWoke();
    if (away < longestWake) return;
    mainLoop.Pause(true);
    mainLoop.Pause(false);
}

}  // namespace lamp
