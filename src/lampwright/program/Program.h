#pragma once
#include "lampwright/program/Options.h"

namespace lamp {

// Runs the game as the command line asks, to its end. Gives the exit status.
int RunProgram(const Options& options);

}  // namespace lamp
