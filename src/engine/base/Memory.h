#pragma once

namespace lamp {

// The system hands out memory in pieces of 4 KB, and the first touch of each is a pause: half of the time in
// which a large screen's objects are made. From this call on it comes in pieces of 2 MB, and those that a
// game soon needs are touched beside it.
void TakeMemoryAhead();

}  // namespace lamp
