#pragma once
#include "engine/Component.h"

namespace lamp {

// Looks at the world, flat. The first running one is the main one.
class Camera final : public Component {
 public:
    float size = 5;  // half the height of the view, in world units

    static Ref<Camera> Main();
    Bounds View() const;
    Vector2 ToViewport(Vector2 point) const;  // 0 to 1 inside the view
    bool Sees(Vector2 point) const { return View().Contains(point); }
    bool Sees(const Bounds& bounds) const { return View().Overlaps(bounds); }
};

}  // namespace lamp
