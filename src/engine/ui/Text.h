#pragma once
#include <array>
#include <optional>
#include <string>

#include "engine/ui/Graphic.h"

namespace lamp {

enum class Align { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };

// A label. Rich text: <color=#RRGGBB>, <size=N>, nested, and line breaks; an unknown tag is shown as it
// stands.
class Text final : public Graphic {
 public:
    std::string text;
    float fontSize = 36;
    bool bold = false;
    bool autoSize = false;  // the largest size between the two at which it fits
    float smallest = 18, largest = 72;
    Align align = Align::Centre;
    float letterSpacing = 0, lineSpacing = 0;
    bool wrap = true;
    std::optional<std::array<Colour, 4>>
        gradient;  // corners: lower left, lower right, upper left, upper right
    std::optional<Colour> outline;

    void SetText(std::string to) { text = std::move(to); }
    // Hold right after the text is set.
    float PreferredWidth() const;
    float PreferredHeight() const;
};

}  // namespace lamp
