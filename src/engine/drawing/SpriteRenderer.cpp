/*
 * Shows a picture in the world, repeated in rows and columns if wanted. GetBounds() and Draw()
 * work out the lower left corner in the same way, from the pivot of the whole tiled area, so the
 * two have to change together.
 */
#include "engine/drawing/SpriteRenderer.h"

#include "engine/drawing/Painter.h"

namespace lamp {

template <>
struct FieldText<WorldLayer> {
    static bool Parse(std::string_view text, WorldLayer& value) {
        return ParseName(text, {"background", "world", "effects", "marks"}, value);
    }
};

DESCRIBE(WorldGraphic, Component, layer, order, colour, visible)
DESCRIBE(SpriteRenderer, WorldGraphic, picture, tiles)

void SpriteRenderer::SetPictureByName(std::string name) {
    // An unknown name leaves no picture, and Draw() then paints nothing.
    picture = pictures.Find(name);
}

Bounds SpriteRenderer::GetBounds() const {
    const Transform2D world = Object().ToWorld();
    // Without a picture the bounds shrink to the object's position.
    if (!picture) return {{world.x, world.y}, {world.x, world.y}};
    // A picture 2 wide with 3 tiles and a pivot of 0.5 reaches from -3 to 3.
    const Vector2 size = picture->WorldSize() * tiles, low = picture->Pivot() * size * -1;
    return world * Bounds{low, low + size};
}

void SpriteRenderer::Draw(Painter& painter, const Transform2D& toScreen) const {
    if (!picture) return;
    const Vector2 one = picture->WorldSize(), low = picture->Pivot() * one * tiles * -1;
    for (float y = 0; y < tiles.y; ++y)
        for (float x = 0; x < tiles.x; ++x) {
            const Vector2 corner = low + one * Vector2{x, y};
            painter.DrawImage(picture, toScreen, {corner, corner + one}, {colour});
        }
}

}  // namespace lamp
