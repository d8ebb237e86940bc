/*
 * Draws numbers, and points in a circle or sphere, from one seeded generator by way of Unit. The
 * number and order of draws belong to the result: one more or one less shifts everything that
 * follows. Secret uses the system's random device and leaves that sequence alone.
 */
#include "engine/base/Random.h"

#include <fmt/core.h>

#include <cmath>
#include <numbers>

namespace lamp {

Random random;

void Random::Seed(uint64_t seed) {
    source.seed(seed);
}

// 53 random bits; the standard distributions differ between libraries.
double Random::Unit() {
    return static_cast<double>(source() >> 11) * 0x1p-53;
}

int Random::Integer(int min, int max) {
    if (max <= min) return min;
    // With 1 and 4, a draw of 0.99 gives 1 + 2 = 3. An empty range returns above without a draw.
    return min + static_cast<int>(Unit() * (static_cast<double>(max) - min));
}

float Random::Real(float min, float max) {
    constexpr double steps = 1 << 24;
    // There are 2^24 + 1 equal steps from 0 to 2^24, so the part can be exactly 1.
    const double part = std::floor(Unit() * (steps + 1)) / steps;
    return static_cast<float>(min + (static_cast<double>(max) - min) * part);
}

Vector2 Random::InsideCircle(float radius) {
    // Area grows with the square of the distance; without the root the points would crowd at the
    // centre.
    const double angle = 2 * std::numbers::pi * Unit(), distance = radius * std::sqrt(Unit());
    return {static_cast<float>(distance * std::cos(angle)), static_cast<float>(distance * std::sin(angle))};
}

Vector3 Random::InsideSphere(float radius) {
    // An even height on the unit sphere gives even directions; the cube root below does the same
    // for the volume.
    const double height = 2 * Unit() - 1, angle = 2 * std::numbers::pi * Unit();
    const double distance = radius * std::cbrt(Unit()), around = distance * std::sqrt(1 - height * height);
    return {static_cast<float>(around * std::cos(angle)), static_cast<float>(around * std::sin(angle)),
            static_cast<float>(distance * height)};
}

std::string Secret() {
    std::random_device source;
    std::string secret;
    // The padding keeps each part at eight digits even when its number is small.
    for (int i = 0; i < 4; ++i) secret += fmt::format("{:08x}", source());
    return secret;
}

}  // namespace lamp
