#pragma once
#include "engine/Component.h"
#include "engine/ui/Rect.h"

namespace lamp {

class Camera;

// A layer of the interface. Canvases are drawn by their order; within one, later siblings and children stand
// in front. A world canvas stands in the world instead, takes no touches and is drawn among the world's
// objects.
class Canvas final : public Component {
 public:
    enum class Fit { Expand, Match };  // Expand: the whole reference area fits into the safe area

    bool visible = true;  // off: not drawn, no touches; everything in it lives on
    int order = 0;
    Vector2 reference{1920, 1080};
    Fit fit = Fit::Expand;
    float match = 0;  // Match: 0 the width decides, 1 the height

    bool isInWorld = false;
    int layer = 0;       // world canvas, as SpriteRenderer has them
    Ref<Camera> camera;  // the main one when none is set

    // Its size in units, as its Rect has it; follows the screen.
    Vector2 Size() const { return Get<lamp::Rect>()->Size(); }
    void Fitted();  // takes the screen's present size

    // All that exist, from back to front.
    static const std::vector<Canvas*>& All();

    void Created() override;
    void Destroyed() override;
};

// Draws a panel in front of all others of its canvas, full-screen blockers included, and lets it be touched
// there.
class DrawAbove final : public Component {
 public:
    int order = 0;  // among several
};

}  // namespace lamp
