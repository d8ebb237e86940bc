/*
 * Carries three times side by side: game time, capped and scaled; real time, capped only; and wall
 * time, uncapped. Wall time comes from the system's clocks until DriveByHand is called, and from
 * then on from the seconds that BeginFrame and SkipWallTime add up.
 */
#include "engine/base/Clock.h"

#include <time.h>

#include <algorithm>

namespace lamp {

Clock clock;

namespace {

double SecondsOf(clockid_t which) {
    timespec now{};
    clock_gettime(which, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

// Read once; the clock that goes on while the machine sleeps carries it from there.
DateTime SteadyNow() {
    static const double startedAt = SecondsOf(CLOCK_BOOTTIME);
    static const DateTime start = DateTime::FromUnixSeconds(0).Plus(SecondsOf(CLOCK_REALTIME));
    return start.Plus(SecondsOf(CLOCK_BOOTTIME) - startedAt);
}

}  // namespace

void Clock::BeginFrame(double realSeconds) {
    // At a timeScale of 0.5 a frame of 2 s counts as 1/3 s of real time and 1/6 s of game time,
    // while wallSeconds takes the full 2 s.
    const double counted = std::clamp(realSeconds, 0.0, longestFrame);
    realFrameTime = static_cast<float>(counted);
    frameTime = static_cast<float>(counted * timeScale);
    realTime += counted;
    gameTime += counted * timeScale;
    ++frameCount;
    wallSeconds += std::max(realSeconds, 0.0);
}

void Clock::DriveByHand(DateTime utcNow) {
    drivenByHand = true;
    wallStart = utcNow;
    wallSeconds = 0;
}

void Clock::SkipWallTime(double seconds) {
    wallSeconds += seconds;
}

DateTime Clock::UtcNow() const {
    return drivenByHand ? wallStart.Plus(wallSeconds) : SteadyNow();
}

DateTime Clock::LocalNow() const {
    return UtcNow().ToLocal();
}

int Clock::UtcOffsetMinutes() const {
    return static_cast<int>((LocalNow().ticks - UtcNow().ticks) / (60 * DateTime::ticksPerSecond));
}

}  // namespace lamp
