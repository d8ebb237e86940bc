/*
 * Blends with smoothstep between the two keys around a time: from 0 1 to 0.4 1.15, time 0.1 is
 * part 0.25, eased to 0.156, which gives 1.023.
 */
#include "engine/motion/Curve.h"

#include <algorithm>

namespace lamp {

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    // Strictly later than the time, so the division below gets a positive span even when two keys
    // share a time.
    const auto next =
        std::find_if(keys.begin(), keys.end(), [time](const Vector2& key) { return key.x > time; });
    if (next == keys.begin()) return next->y;
    if (next == keys.end()) return keys.back().y;
    const Vector2 last = *(next - 1);
    const float part = (time - last.x) / (next->x - last.x);
    return last.y + (next->y - last.y) * part * part * (3 - 2 * part);
}

}  // namespace lamp
