#pragma once
#include <array>
#include <optional>
#include <string>

#include "engine/drawing/TextLayout.h"
#include "engine/ui/Graphic.h"

namespace lamp {

template <>
struct FieldText<Align> {  // "top left", "centre" ...
    static bool Parse(std::string_view text, Align& value);
};

// Colours of the corners: lower left, lower right, upper left, upper right. A template writes one colour for
// the upper and one for the lower edge, or all four.
using TextGradient = std::optional<std::array<Colour, 4>>;
template <>
struct FieldText<TextGradient> {
    static bool Parse(std::string_view text, TextGradient& value);
};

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
    bool isRich = true;  // off: tags are shown as they stand
    TextGradient gradient;
    std::optional<Colour> outline;

    void SetText(std::string to) { text = std::move(to); }
    // Hold right after the text is set.
    float PreferredWidth() const;
    float PreferredHeight() const;

    void Draw(Painter& painter, const Transform2D& toScreen, float opacity) const override;

 private:
    // What was worked out last, and for what.
    struct Measured {
        std::string text;
        TextStyle style;
        Vector2 area;
        bool operator==(const Measured&) const = default;
    };
    TextStyle Style() const;
    const TextLayout& Laid() const;

    mutable Measured laidFor, widthFor, heightFor;
    mutable TextLayout laid;
    mutable float width = 0, height = 0;
};

}  // namespace lamp
