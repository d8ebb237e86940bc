#include "engine/base/Geometry.h"

#include <numbers>

namespace lamp {

Transform2D Transform2D::Of(Vector2 place, float degrees, Vector2 scale) {
    if (degrees == 0) return {scale.x, 0, 0, scale.y, place.x, place.y};
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle), sine = std::sin(angle);
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, place.x, place.y};
}

Transform2D Transform2D::operator*(const Transform2D& inner) const {
    return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,     a * inner.c + c * inner.d,
            b * inner.c + d * inner.d, a * inner.x + c * inner.y + x, b * inner.x + d * inner.y + y};
}

Transform2D Transform2D::Inverse() const {
    const float area = a * d - b * c;
    if (area == 0) return *this;
    const Transform2D turned{d / area, -b / area, -c / area, a / area, 0, 0};
    const Vector2 moved = turned * Vector2{x, y};
    return {turned.a, turned.b, turned.c, turned.d, -moved.x, -moved.y};
}

}  // namespace lamp
