#pragma once
#include <array>
#include <cstddef>
#include <vector>

namespace lamp {

// What a hall answers to a sound: eight echoes that feed each other, darker with every turn.
class Hall {
 public:
    explicit Hall(int rate);
    void Answer(float& left, float& right);  // takes the sound, gives back the answer

 private:
    static constexpr int echoCount = 8;
    struct Echo {
        std::vector<float> line;
        size_t at = 0;
        float keeps = 0, dark = 0;
    };
    std::array<Echo, echoCount> echoes;
};

}  // namespace lamp
