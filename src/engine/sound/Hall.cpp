#include "engine/sound/Hall.h"

#include <cmath>

namespace lamp {

Hall::Hall(int rate) {
    // Lengths without a common divisor, so that no echo falls onto another.
    constexpr std::array<int, echoCount> lengths{1117, 1327, 1559, 1801, 2039, 2281, 2521, 2803};
    constexpr double fadeSeconds = 1.9;
    for (int i = 0; i < echoCount; ++i) {
        echoes[i].line.resize(static_cast<size_t>(lengths[i]) * rate / 44100);
        echoes[i].keeps = static_cast<float>(std::pow(0.001, lengths[i] / 44100.0 / fadeSeconds));
    }
}

void Hall::Answer(float& left, float& right) {
    constexpr float darkening = 0.38f;
    constexpr float level = 0.6f;  // the answer as a whole is then as strong as the sound
    std::array<float, echoCount> heard{};
    float sum = 0;
    for (int i = 0; i < echoCount; ++i) {
        Echo& echo = echoes[i];
        echo.dark += (1 - darkening) * (echo.line[echo.at] - echo.dark);
        heard[i] = echo.dark * echo.keeps;
        sum += heard[i];
    }
    const float shared = sum * 2 / echoCount;
    const float in[2] = {left, right};
    left = right = 0;
    for (int i = 0; i < echoCount; ++i) {
        Echo& echo = echoes[i];
        (i % 2 == 0 ? left : right) += level * (i % 4 < 2 ? heard[i] : -heard[i]);
        echo.line[echo.at] = heard[i] - shared + in[i % 2];
        if (++echo.at == echo.line.size()) echo.at = 0;
    }
}

}  // namespace lamp
