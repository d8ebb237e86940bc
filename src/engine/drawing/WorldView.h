#pragma once
#include <vector>

#include "engine/drawing/SpriteRenderer.h"

namespace lamp {

class Camera;
class Canvas;

// What a camera sees of the world, from back to front: by layer, order and place in the hierarchy.
class WorldView {
 public:
    explicit WorldView(const Camera& camera);
    void Draw(Painter& painter);

 private:
    struct Item {
        int layer, order;
        const WorldGraphic* graphic;  // else a canvas that stands in the world
        const Canvas* canvas;
        Transform2D toWorld;
    };
    void Walk(const SceneObject& object, const Transform2D& parent);

    const Camera& camera;
    std::vector<Item> items;
};

}  // namespace lamp
