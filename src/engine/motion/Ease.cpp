/*
 * Turns the part of the time that has gone into the way done, by a table of Tweeny's easing
 * functions. Eased takes the number of an Ease as the index into that table, and ParseEase turns
 * the index of a matching name back into an Ease. Both therefore rest on the table having the
 * order of the enum.
 */
#include "engine/motion/Ease.h"

#include <tweeny/easing.h>

#include <array>

namespace lamp {
namespace {

struct NamedEase {
    std::string_view name;
    float (*curve)(float);
};

template <class Easing>
float Curve(float part) {
    // From 0 to 1, so that the result is a share of the way that suits whatever start and end the
    // caller has.
    return Easing::run(part, 0.0f, 1.0f);
}

using E = tweeny::easing;

// Row for row the order of the enum, Unset first. A new ease goes to the end of both; inserted
// elsewhere, it would shift the numbers that templates and game data hold.
constexpr std::array<NamedEase, 32> eases{{
    {"", Curve<E::quadraticOutEasing>},
    {"linear", Curve<E::linearEasing>},
    {"in-sine", Curve<E::sinusoidalInEasing>},
    {"out-sine", Curve<E::sinusoidalOutEasing>},
    {"in-out-sine", Curve<E::sinusoidalInOutEasing>},
    {"in-quadratic", Curve<E::quadraticInEasing>},
    {"out-quadratic", Curve<E::quadraticOutEasing>},
    {"in-out-quadratic", Curve<E::quadraticInOutEasing>},
    {"in-cubic", Curve<E::cubicInEasing>},
    {"out-cubic", Curve<E::cubicOutEasing>},
    {"in-out-cubic", Curve<E::cubicInOutEasing>},
    {"in-quartic", Curve<E::quarticInEasing>},
    {"out-quartic", Curve<E::quarticOutEasing>},
    {"in-out-quartic", Curve<E::quarticInOutEasing>},
    {"in-quintic", Curve<E::quinticInEasing>},
    {"out-quintic", Curve<E::quinticOutEasing>},
    {"in-out-quintic", Curve<E::quinticInOutEasing>},
    {"in-exponential", Curve<E::exponentialInEasing>},
    {"out-exponential", Curve<E::exponentialOutEasing>},
    {"in-out-exponential", Curve<E::exponentialInOutEasing>},
    {"in-circular", Curve<E::circularInEasing>},
    {"out-circular", Curve<E::circularOutEasing>},
    {"in-out-circular", Curve<E::circularInOutEasing>},
    {"in-elastic", Curve<E::elasticInEasing>},
    {"out-elastic", Curve<E::elasticOutEasing>},
    {"in-out-elastic", Curve<E::elasticInOutEasing>},
    {"in-back", Curve<E::backInEasing>},
    {"out-back", Curve<E::backOutEasing>},
    {"in-out-back", Curve<E::backInOutEasing>},
    {"in-bounce", Curve<E::bounceInEasing>},
    {"out-bounce", Curve<E::bounceOutEasing>},
    {"in-out-bounce", Curve<E::bounceInOutEasing>},
}};

}  // namespace

float Eased(Ease ease, float part) {
    // Written as a negation so that a part that is not a number gives 0 as well.
    if (!(part > 0)) return 0;
    if (part >= 1) return 1;
    const size_t number = static_cast<size_t>(ease);
    // A negative number becomes a huge size_t and so falls to the even movement too.
    return number < eases.size() ? eases[number].curve(part) : part;
}

std::optional<Ease> ParseEase(std::string_view name) {
    // Begins after Unset, which is thus no possible result; an unknown name gives none.
    for (size_t i = 1; i < eases.size(); ++i) {
        if (eases[i].name == name) return static_cast<Ease>(i);
    }
    return {};
}

}  // namespace lamp
