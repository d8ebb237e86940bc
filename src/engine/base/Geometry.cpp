/*
 * Builds, chains and inverts flat transforms, and finds the upright box around a transformed one.
 * In a product the right side acts first, and both the box and the inverse rest on the product
 * with a point.
 */
#include "engine/base/Geometry.h"

#include <algorithm>
#include <numbers>

namespace lamp {

Transform2D Transform2D::Of(Vector2 place, float degrees, Vector2 scale) {
    if (degrees == 0) return {scale.x, 0, 0, scale.y, place.x, place.y};
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle), sine = std::sin(angle);
    // Scale acts first, then the turn, then the move. With scale 1, 90 degrees take (1, 0) to (0,
    // 1), counterclockwise as y points up.
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, place.x, place.y};
}

Bounds Transform2D::operator*(const Bounds& area) const {
    const Vector2 first = *this * area.min;
    Bounds around{first, first};
    // After a turn any corner can be the outermost, so all four are tried.
    for (const Vector2 corner : {area.max, {area.max.x, area.min.y}, {area.min.x, area.max.y}}) {
        const Vector2 place = *this * corner;
        around.min = {std::min(around.min.x, place.x), std::min(around.min.y, place.y)};
        around.max = {std::max(around.max.x, place.x), std::max(around.max.y, place.y)};
    }
    return around;
}

Transform2D Transform2D::operator*(const Transform2D& inner) const {
    return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,     a * inner.c + c * inner.d,
            b * inner.c + d * inner.d, a * inner.x + c * inner.y + x, b * inner.x + d * inner.y + y};
}

Transform2D Transform2D::Inverse() const {
    const float area = a * d - b * c;
    if (area == 0) return *this;
    const Transform2D turned{d / area, -b / area, -c / area, a / area, 0, 0};
    // The old move goes through the inverse too: scale 2 at x = 4 gives a factor of 0.5 and a move
    // of -2, so 4 leads back to 0.
    const Vector2 moved = turned * Vector2{x, y};
    return {turned.a, turned.b, turned.c, turned.d, -moved.x, -moved.y};
}

}  // namespace lamp
