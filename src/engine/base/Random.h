#pragma once
#include <cstdint>
#include <random>
#include <string>

#include "engine/base/Geometry.h"

namespace lamp {

// The one source of chance for the whole game: with the same seed, steps and input a run repeats exactly.
// The engine itself never draws from it.
class Random {
 public:
    void Seed(uint64_t seed);
    int Integer(int min, int max);     // max is never given; min when max is not above it
    float Real(float min, float max);  // both ends possible
    double Unit();                     // from 0 to below 1
    Vector2 InsideCircle(float radius);
    Vector3 InsideSphere(float radius);

 private:
    std::mt19937_64 source{1};
};

extern Random random;

// 32 letters that nobody guesses and no other machine makes: not drawn from the game's own chance.
std::string Secret();

}  // namespace lamp
