#pragma once
#include <array>
#include <vector>

#include "engine/figures/FigurePlayer.h"

namespace lamp {

// Where the parts of a figure stand at one moment. Worked out only for what is drawn; one pose serves figure
// after figure and keeps its memory.
class FigurePose {
 public:
    struct Part {
        Transform2D place;  // in the figure's space
        float opacity = 1;
        float glow = 0;  // 1: white
    };
    struct Spark {
        const FigureSpray* spray;
        Transform2D place;
        float opacity;
    };

    void Take(const FigurePlayer& player);
    void Stand(const FigureData& data);  // as it was set up

    const std::vector<Part>& Parts() const { return parts; }
    const std::vector<Spark>& Sparks() const { return sparks; }

 private:
    using Values = std::array<float, 9>;  // by Channel

    void Sample(const FigureData& data, const FigureEntry* entry, std::vector<Values>& values) const;
    void Melt(const FigureData& data, const FigurePlayer& player);
    void Place(const FigureData& data);
    void Throw(const FigureSpray& spray, const FigureEntry& entry);

    std::vector<Values> values, before;
    std::vector<Part> parts;
    std::vector<Spark> sparks;
};

}  // namespace lamp
