/*
 * Parses label fields from template text, measures a label and draws it. Draw asks Laid, which
 * lays the text out again only when text, style or rectangle differ from the last time. With
 * autoSize it first cuts plain text to what fits in the smallest letters, then takes the largest
 * size that fits. The preferred width and height keep caches of their own, filled inside const
 * methods like the layout.
 */
#include "engine/ui/Text.h"

#include <algorithm>

#include "engine/drawing/Painter.h"

namespace lamp {

template <>
struct FieldText<std::optional<Colour>> {
    static bool Parse(std::string_view text, std::optional<Colour>& value) {
        value = ParseColour(text);
        return value || text.empty();
    }
};

bool FieldText<TextGradient>::Parse(std::string_view text, TextGradient& value) {
    std::vector<Colour> colours;
    for (const std::string& each : Split(text, " "))
        if (const auto colour = ParseColour(each)) colours.push_back(*colour);
    // The array starts with the lower corners, so of two colours the first, for the upper edge,
    // goes to its end.
    if (colours.size() == 2) value = {colours[1], colours[1], colours[0], colours[0]};
    if (colours.size() == 4) value = {colours[0], colours[1], colours[2], colours[3]};
    return value || text.empty();
}

bool FieldText<Align>::Parse(std::string_view text, Align& value) {
    static constexpr std::string_view names[] = {
        "top left", "top", "top right", "left", "centre", "right", "bottom left", "bottom", "bottom right"};
    return ParseName(text, names, value);
}

DESCRIBE(Text, Graphic, text, fontSize, bold, autoSize, smallest, largest, align, letterSpacing, lineSpacing,
         wrap, isRich, gradient, outline)

TextStyle Text::Style() const {
    return {fontSize, bold, align, letterSpacing, lineSpacing, wrap, isRich};
}

float Text::PreferredWidth() const {
    if (const Measured now{text, Style(), {}}; !(now == widthFor)) {
        widthFor = now;
        width = TextLayout::NaturalSize(text, now.style).x;
    }
    return width;
}

float Text::PreferredHeight() const {
    // Without wrapping the width is -1. The key's height stays 0, so a rectangle that only grows
    // taller is not measured anew.
    if (const Measured now{text, Style(), {wrap ? GetRect()->Width() : -1, 0}}; !(now == heightFor)) {
        heightFor = now;
        height = TextLayout::NaturalSize(text, now.style, now.area.x).y;
    }
    return height;
}

// Players can write more than any place holds: as much of it as fits in the smallest letters.
static std::string Beginning(const std::string& text, const TextStyle& style, Vector2 area, float smallest) {
    const std::u32string letters = CodePoints(text);
    const auto part = [&](size_t count) { return FromCodePoints(letters.substr(0, count)); };
    const auto fits = [&](const std::string& shown) {
        // The range starts one below the smallest size, so that a text too long for it gives an
        // answer other than smallest.
        return TextLayout::FittingSize(shown, style, area, smallest - 1, smallest) == smallest;
    };
    size_t count = 0;
    // The step doubles after a fit and halves after a miss, until it is 0. If 6 of 10 letters fit,
    // count goes 1, 3, 5, 6.
    for (size_t step = 1; step > 0 && count < letters.size();) {
        const size_t next = std::min(count + step, letters.size());
        const bool isRoomLeft = fits(part(next));
        if (isRoomLeft) count = next;
        step = isRoomLeft ? step * 2 : step / 2;
    }
    if (count == letters.size()) return text;
    while (count > 0 && !fits(part(count) + "…")) --count;
    return part(count) + "…";
}

const TextLayout& Text::Laid() const {
    Measured now{text, Style(), GetRect()->Size()};
    // With 72 and 18 the key is 72.018; fontSize is no part of it then.
    if (autoSize) now.style.size = largest + smallest / 1000;  // stands for both
    if (now == laidFor) return laid;
    laidFor = now;
    // Only plain text is cut, since a cut could fall inside a tag. laidFor keeps the whole text
    // for the next comparison.
    if (autoSize && !isRich) now.text = Beginning(text, now.style, now.area, smallest);
    now.style.size =
        autoSize ? TextLayout::FittingSize(now.text, now.style, now.area, smallest, largest) : fontSize;
    return laid = TextLayout(now.text, now.style, now.area);
}

void Text::Draw(Painter& painter, const Transform2D& toScreen, float opacity) const {
    if (text.empty()) return;
    const Vector2 low = GetRect()->Local().min;
    painter.DrawText(Laid(), toScreen * Transform2D::Of(low, 0, {1, 1}),
                     {colour.WithOpacity(colour.a * opacity), gradient, outline, bold});
}

}  // namespace lamp
