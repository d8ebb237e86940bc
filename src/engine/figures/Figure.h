#pragma once
#include "engine/drawing/SpriteRenderer.h"
#include "engine/figures/FigureBody.h"
#include "engine/ui/Graphic.h"

namespace lamp {

// A figure in the world. Switching `visible` off changes only the picture: clips and their events go on.
//
//     <object with="Figure" figure="monster" clip="idle" skin="Monster_3"/>
class Figure final : public WorldGraphic, public FigureBody {
 public:
    Colour tint{0, 0, 0, 1};  // what black becomes

    void Animate() override;
    Bounds GetBounds() const override;
    void Draw(Painter& painter, const Transform2D& toScreen) const override;

 private:
    bool IsListening() const override { return IsRunning(); }
};

// The same in the interface: as large as its rectangle allows.
class UiFigure final : public Graphic, public FigureBody {
 public:
    Colour tint{0, 0, 0, 1};

    void Animate() override;
    void Draw(Painter& painter, const Transform2D& toScreen, float opacity) const override;

 private:
    bool IsListening() const override { return IsRunning(); }
};

}  // namespace lamp
