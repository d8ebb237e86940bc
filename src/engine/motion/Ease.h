#pragma once
#include <optional>
#include <string_view>

namespace lamp {

// How a value gets from its start to its end. The numbers are fixed: templates and game data hold them.
// Numbers beyond the last one move evenly.
enum class Ease {
    Unset,  // as OutQuadratic
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuadratic,
    OutQuadratic,
    InOutQuadratic,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuartic,
    OutQuartic,
    InOutQuartic,
    InQuintic,
    OutQuintic,
    InOutQuintic,
    InExponential,
    OutExponential,
    InOutExponential,
    InCircular,
    OutCircular,
    InOutCircular,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
};

// The way done (0..1, some eases overshoot) after that part (0..1) of the time. Exact at both ends.
float Eased(Ease ease, float part);

// "linear", "in-back", "out-sine", "in-out-cubic".
std::optional<Ease> ParseEase(std::string_view name);

}  // namespace lamp
