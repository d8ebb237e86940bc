/*
 * Small value types for points, colours, rectangles and flat transforms; their operators return
 * new values and leave the operands alone. A Transform2D can be applied to a point, to Bounds or
 * to another transform, and Vector3 converts to and from Vector2, so flat and deep coordinates mix
 * freely.
 */
#pragma once
#include <cmath>

namespace lamp {

struct Vector2 {
    float x = 0, y = 0;

    Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    Vector2 operator*(float f) const { return {x * f, y * f}; }
    // Axis by axis, as for a scale; this is not the dot product.
    Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    bool operator==(const Vector2&) const = default;
    float Length() const { return std::hypot(x, y); }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3(Vector2 v) : x(v.x), y(v.y) {}
    // Implicit, and it drops z: a Vector3 that passes through a Vector2 comes back with z at 0.
    operator Vector2() const { return {x, y}; }
    Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    bool operator==(const Vector3&) const = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

// The default is opaque white, which leaves another colour unchanged in a product.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Colour&) const = default;
    Colour operator*(Colour o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    // Replaces the opacity and does not multiply it with the old one.
    Colour WithOpacity(float opacity) const { return {r, g, b, opacity}; }
};

// An upright rectangle, y up.
struct Bounds {
    // min must not lie above max on either axis, or Contains finds no point at all.
    Vector2 min, max;

    Vector2 Centre() const { return (min + max) * 0.5f; }
    Vector2 Size() const { return max - min; }
    bool Contains(Vector2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
    // Shared edges count: 0 to 1 and 1 to 2 overlap.
    bool Overlaps(const Bounds& o) const {
        return min.x <= o.max.x && o.min.x <= max.x && min.y <= o.max.y && o.min.y <= max.y;
    }
};

// A flat transform: turns, scales and moves.
struct Transform2D {
    // The defaults change nothing. (a, b) is where the x axis goes and (c, d) where the y axis
    // goes.
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;  // x' = a x + c y + x0, y' = b x + d y + y0

    static Transform2D Of(Vector2 place, float degrees, Vector2 scale);
    Vector2 operator*(Vector2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    Bounds operator*(const Bounds& area) const;  // the upright rectangle around it
    Transform2D operator*(const Transform2D& inner) const;
    Transform2D Inverse() const;  // a flat one has none and gives itself
};

}  // namespace lamp
