#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"

namespace lamp {

enum class Align { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };

// 0, 0.5 or 1 from the lower left.
Vector2 PointOf(Align align);

struct TextStyle {
    float size = 36;
    bool bold = false;
    Align align = Align::Centre;
    float letterSpacing = 0, lineSpacing = 0;
    bool wrap = true;
    bool isRich = true;  // off: tags are shown as they stand

    bool operator==(const TextStyle&) const = default;
};

// A text broken into lines and placed into a rectangle. Rich text: <color=#RRGGBB>, <size=N>, nested; a tag
// left open lasts to the end, an unknown one is shown as it stands. Needs no screen.
class TextLayout {
 public:
    struct Glyph {
        char32_t c;
        float size;
        std::optional<Colour> colour;
        float advance;
        Vector2 pen;  // on the base line, from the rectangle's lower left
    };
    struct Line {
        size_t begin, end;  // of its glyphs
        float width, height;
    };

    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle& style, Vector2 area);
    // The largest whole size between the two at which it fits.
    static float FittingSize(std::string_view text, TextStyle style, Vector2 area, float smallest,
                             float largest);
    // Unbroken, or wrapped to a width.
    static Vector2 NaturalSize(std::string_view text, const TextStyle& style, float width = -1);

    const std::vector<Glyph>& Glyphs() const { return glyphs; }
    const std::vector<Line>& Lines() const { return lines; }

 private:
    void Read(std::string_view text);
    void Break(float width);  // no limit below 0
    size_t LineEnd(size_t begin, float width) const;
    Vector2 Size() const;
    void PlaceIn(Vector2 area);

    TextStyle style;
    std::vector<Glyph> glyphs;
    std::vector<Line> lines;
};

}  // namespace lamp
