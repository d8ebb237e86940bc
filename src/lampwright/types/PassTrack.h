#pragma once

namespace lamp {

// Each step of a pass has a reward on both tracks. The numbers are its places in the charts' lists.
enum class PassTrack { Free = 0, Premium = 1 };

}  // namespace lamp
