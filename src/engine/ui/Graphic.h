#pragma once
#include <string>

#include "engine/Component.h"
#include "engine/drawing/Pictures.h"
#include "engine/ui/Rect.h"

namespace lamp {

class Painter;

// What images and texts share.
class Graphic : public Component {
 public:
    Colour colour;
    bool visible = true;
    Ref<Rect> GetRect() const { return Ref<Rect>(Object().GetRect()); }
    // `opacity` is that of the groups around it.
    virtual void Draw(Painter&, const Transform2D& toScreen, float opacity) const = 0;
    virtual bool TakesTouchAt(Vector2) const {
        return false;
    }  // a point from its pivot, inside its rectangle
};

// A picture or a plain colour in its rectangle.
class Image final : public Graphic {
 public:
    enum class FillKind { Horizontal, Vertical };

    const Picture* picture = nullptr;  // none: plain colour
    float fill = 1;                    // clamped when drawn
    FillKind fillKind = FillKind::Horizontal;
    bool fromEnd = false;    // fills from the right or the top
    bool keepShape = false;  // the picture's own proportions, inside the rectangle
    bool takesTouches = false;
    float touchOpacity = 0;  // touches count only where the picture's opacity reaches it
    bool isSolid = false;    // hides all behind it, which need not be drawn; keeps its shape in a high window

    void SetPictureByName(const std::string& name) { picture = pictures.Find(name); }

    void Draw(Painter& painter, const Transform2D& toScreen, float opacity) const override;
    bool TakesTouchAt(Vector2 point) const override;

 private:
    Bounds Area() const;
};

}  // namespace lamp
