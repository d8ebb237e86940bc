#include "engine/ui/Text.h"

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
    if (const Measured now{text, Style(), {wrap ? GetRect()->Width() : -1, 0}}; !(now == heightFor)) {
        heightFor = now;
        height = TextLayout::NaturalSize(text, now.style, now.area.x).y;
    }
    return height;
}

const TextLayout& Text::Laid() const {
    Measured now{text, Style(), GetRect()->Size()};
    if (autoSize) now.style.size = largest + smallest / 1000;  // stands for both
    if (now == laidFor) return laid;
    laidFor = now;
    now.style.size =
        autoSize ? TextLayout::FittingSize(text, now.style, now.area, smallest, largest) : fontSize;
    return laid = TextLayout(text, now.style, now.area);
}

void Text::Draw(Painter& painter, const Transform2D& toScreen, float opacity) const {
    if (text.empty()) return;
    const Vector2 low = GetRect()->Local().min;
    painter.DrawText(Laid(), toScreen * Transform2D::Of(low, 0, {1, 1}),
                     {colour.WithOpacity(colour.a * opacity), gradient, outline, bold});
}

}  // namespace lamp
