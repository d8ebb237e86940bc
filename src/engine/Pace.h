#pragma once
#include <chrono>

#include "engine/base/DateTime.h"

namespace lamp {

// Lets the frames of a window follow one another at the rate that the game asks for.
class Pace {
 public:
    bool isLoading = false;  // frames then come without a pause between them, and only some are drawn

    void RunFrame();
    bool IsDrawingDue();
    // For work that may go on in the next frame. Where no window waits for frames there always is.
    bool HasTimeLeft() const;
    // A gap in the wall time since the last frame is one that the machine slept through: a pause.
    void PauseForSleep();

 private:
    using Steady = std::chrono::steady_clock;
    Steady::time_point last, lastDrawn;
    DateTime lastSeen;
};

extern Pace pace;

}  // namespace lamp
