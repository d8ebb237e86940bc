#pragma once
#include <string>

#include "engine/Component.h"
#include "engine/drawing/Pictures.h"

namespace lamp {

class Painter;

enum class WorldLayer { Background, World, Effects, Marks };

// What is drawn in the world stands by layer, then order, then its place in the hierarchy.
class WorldGraphic : public Component {
 public:
    WorldLayer layer = WorldLayer::World;
    int order = 0;  // any number, set as often as wanted
    Colour colour;
    bool visible = true;
    virtual Bounds GetBounds() const = 0;  // in world units, with scale
    virtual void Draw(Painter&, const Transform2D& toScreen) const { (void)toScreen; }
};

class SpriteRenderer final : public WorldGraphic {
 public:
    const Picture* picture = nullptr;
    Vector2 tiles{1, 1};  // repeats the picture so many times, for backgrounds

    float Width() const { return GetBounds().Size().x; }
    float Height() const { return GetBounds().Size().y; }
    Bounds GetBounds() const override;
    void Draw(Painter& painter, const Transform2D& toScreen) const override;
    void SetPictureByName(std::string name);
};

}  // namespace lamp
