#pragma once
#include <cstdint>

#include "engine/base/DateTime.h"

namespace lamp {

// The only source of time. The main loop moves it on, frame by frame; a test does so by hand.
class Clock {
 public:
    static constexpr float fixedStep = 0.02f;
    static constexpr double longestFrame = 1.0 / 3.0;

    float FrameTime() const { return frameTime; }
    float RealFrameTime() const { return realFrameTime; }
    float TimeScale() const { return timeScale; }
    void SetTimeScale(float scale) { timeScale = scale < 0 ? 0 : scale; }
    float FixedStepTime() const { return fixedStep; }
    double GameTime() const { return gameTime; }
    double RealTime() const { return realTime; }
    int64_t FrameCount() const { return frameCount; }

    // Wall time, carried on by the steady clock: setting the machine's clock changes nothing.
    DateTime UtcNow() const;
    DateTime LocalNow() const;
    int UtcOffsetMinutes() const;

    // The main loop's side: begins a frame that lasted so long.
    void BeginFrame(double realSeconds);
    // Wall time then stands still but for BeginFrame, from this moment on.
    void DriveByHand(DateTime utcNow);
    bool IsDrivenByHand() const { return drivenByHand; }
    // Wall time passes while no frame runs, as in a pause. Only for a clock driven by hand.
    void SkipWallTime(double seconds);

 private:
    float frameTime = 0;
    float realFrameTime = 0;
    float timeScale = 1;
    double gameTime = 0;
    double realTime = 0;
    int64_t frameCount = 0;
    bool drivenByHand = false;
    double wallSeconds = 0;  // driven by hand: seconds since the start below
    DateTime wallStart;
};

extern Clock clock;

}  // namespace lamp
