/*
 * Draws a picture or a plain colour into a rectangle and tells whether a touch on it counts.
 * Drawing and testing share one area, so a touch is held against the picture where it is seen. For
 * a sliced picture the touch is first traced back through the stretching to its place in the
 * picture itself.
 */
#include "engine/ui/Graphic.h"

#include "engine/drawing/Painter.h"

namespace lamp {

template <>
struct FieldText<Image::FillKind> {
    static bool Parse(std::string_view text, Image::FillKind& value) {
        return ParseName(text, {"horizontal", "vertical"}, value);
    }
};

DESCRIBE(Graphic, Component, colour, visible)
DESCRIBE(Image, Graphic, picture, fill, fillKind, fromEnd, keepShape, takesTouches, touchOpacity, isSolid)

Bounds Image::Area() const {
    const Bounds whole = Object().GetRect()->Local();
    if (!(keepShape || isSolid) || !picture) return whole;
    const Vector2 room = whole.Size(), size = picture->Size();
    // The smaller factor wins: a room of 200 by 100 and a picture of 50 by 50 give 2, so 100 by
    // 100.
    Vector2 own = size * std::min(room.x / size.x, room.y / size.y);
    // Fills the height and at least the width: in a high window the sides stand out instead of
    // leaving gaps.
    if (isSolid) own = {std::max(room.x, size.x * room.y / size.y), room.y};
    const Vector2 low = whole.Centre() - own * 0.5f;
    return {low, low + own};
}

void Image::Draw(Painter& painter, const Transform2D& toScreen, float opacity) const {
    Paint paint{colour};
    paint.colour.a *= opacity;
    painter.DrawImage(picture, toScreen, Area(), paint,
                      {std::clamp(fill, 0.f, 1.f), static_cast<PictureFill::Kind>(fillKind), fromEnd});
}

// The place in a sliced picture, 0 to 1, of a place in the rectangle that it is stretched to.
static float Unstretched(float at, float length, float before, float after, float whole) {
    // Borders keep their size while they fit; 30 and 30 on a length of 30 shrink to half, and no
    // middle is left.
    const float shrink = std::min(1.f, length / std::max(before + after, 1e-6f));
    if (at < before * shrink) return at / shrink / whole;
    if (length - at < after * shrink) return 1 - (length - at) / shrink / whole;
    const float middle = (at - before) / (length - before - after);
    return (before + middle * (whole - before - after)) / whole;
}

bool Image::TakesTouchAt(Vector2 point) const {
    if (!takesTouches) return false;
    if (!picture || touchOpacity <= 0) return true;
    const Bounds area = Area();
    const Vector2 at = point - area.min, size = area.Size(), whole = picture->Size();
    const Slices& border = picture->Border();
    return picture->Opacity(Unstretched(at.x, size.x, border.left, border.right, whole.x),
                            Unstretched(at.y, size.y, border.bottom, border.top, whole.y)) >= touchOpacity;
}

}  // namespace lamp
