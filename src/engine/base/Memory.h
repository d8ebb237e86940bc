#pragma once

namespace lamp {

// The system hands out memory in pieces of 4 KB, with a pause at the first touch of each: half of the time in
// which a screen's objects are made. From this call on it comes in pieces of 2 MB. For the start of a
// program.
void TakeMemoryInLargePieces();

}  // namespace lamp
