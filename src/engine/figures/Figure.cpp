/*
 * Fits the shared FigureBody into the world and into the interface. Both kinds pass the frame's
 * time to Advance and hand DrawParts a transform and a paint; they differ in how they find their
 * place, the world figure by its object and the interface one by scaling to its rectangle. Presets
 * reach setters of FigureBody through fields built here for either kind.
 */
#include "engine/figures/Figure.h"

#include <algorithm>

#include "engine/base/Clock.h"

namespace lamp {

// A preset that goes through a setter of the part that both kinds share.
template <class Kind, class Value>
static Field Setting(std::string name, void (FigureBody::*set)(Value)) {
    using Plain = std::remove_cvref_t<Value>;
    Field field;
    field.name = std::move(name);
    // Works in two steps: the text is parsed once, and the setter that comes back holds its own
    // copy of the value and can be applied to one owner after another. Text that can't be parsed
    // gives an empty setter.
    field.parse = [set](std::string_view text) -> Field::Setter {
        Plain value{};
        if (!FieldText<Plain>::Parse(text, value)) return {};
        return [set, value](Component& owner) {
            // Component and FigureBody are unrelated, so the way leads through Kind, which the
            // owner must be.
            FigureBody& body = static_cast<Kind&>(owner);
            (body.*set)(value);
        };
    };
    return field;
}

template <class Kind>
static std::vector<Field> FigureFields() {
    // These may be applied in any order, as FigureBody remembers skin, clip and looping and
    // SetFigure applies them again. The skin names its value type to choose between two overloads.
    return {Setting<Kind>("figure", &FigureBody::SetFigure),
            Setting<Kind, const std::string&>("skin", &FigureBody::SetSkin),
            Setting<Kind>("clip", &FigureBody::SetClip),
            Setting<Kind>("loops", &FigureBody::SetLooping),
            MakeField<Kind, float>("timeScale", &Kind::timeScale),
            MakeField<Kind, float>("scaleX", &Kind::scaleX)};
}

DESCRIBE(Figure, WorldGraphic, tint)
DESCRIBE_SETTERS(Figure, FigureFields<Figure>())
DESCRIBE(UiFigure, Graphic, tint)
DESCRIBE_SETTERS(UiFigure, FigureFields<UiFigure>())

void Figure::Animate() {
    Advance(clock.FrameTime());
}

Bounds Figure::GetBounds() const {
    const Bounds& box = Data().box;
    // A box from -30 to 50 gives -50 to 50, which holds the figure mirrored as well.
    const float side = std::max(std::abs(box.min.x), std::abs(box.max.x));  // whichever way it faces
    return Object().ToWorld() * Bounds{{-side, box.min.y}, {side, box.max.y}};
}

void Figure::Draw(Painter& painter, const Transform2D& toScreen) const {
    DrawParts(painter, toScreen, {colour, tint});
}

void UiFigure::Animate() {
    Advance(clock.FrameTime());
}

void UiFigure::Draw(Painter& painter, const Transform2D& toScreen, float opacity) const {
    const Bounds room = Object().GetRect()->Local(), &box = Data().box;
    const Vector2 size = box.Size();
    // The smaller ratio keeps the shape: a box of 50 by 100 in a room of 200 by 100 gets min(4, 1)
    // = 1. The shift then brings the box's centre onto the room's.
    const float scale = std::min(room.Size().x / size.x, room.Size().y / size.y);
    const Vector2 middle = room.Centre() - box.Centre() * scale;
    DrawParts(painter, toScreen * Transform2D::Of(middle, 0, {scale, scale}),
              {colour.WithOpacity(colour.a * opacity), tint});
}

}  // namespace lamp
