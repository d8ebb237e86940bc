#pragma once
#include <functional>

namespace lamp {

// Runs the call in a frame to come, so many seconds of real time from now: every service outside the process
// answers so. What is still due when the engine ends is dropped.
void CallLater(float seconds, std::function<void()> call);

}  // namespace lamp
