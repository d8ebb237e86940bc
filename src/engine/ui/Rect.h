#pragma once
#include "engine/Component.h"

namespace lamp {

// Distances of an edge from its anchor, inwards.
struct Insets {
    float left = 0, right = 0, top = 0, bottom = 0;
};

// The place and size of an interface object, from anchors in its parent. Nothing is kept that could grow old:
// whatever is set, every value reads right at once.
class Rect final : public Component {
 public:
    Vector2 anchorMin{0.5f, 0.5f},
        anchorMax{0.5f, 0.5f};  // fractions of the parent; apart, the size follows it
    Vector2 pivot{0.5f, 0.5f};  // the point that is placed, turned and scaled about
    Vector2 anchoredPosition;   // of the pivot, from its point between the anchors
    Vector2 extraSize;          // added to what the anchors span

    Vector2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetWidth(float width) { SetSize({width, Height()}); }  // the anchors stay
    void SetHeight(float height) { SetSize({Width(), height}); }
    void SetSize(Vector2 size);
    Insets GetInsets() const;
    void SetInsets(Insets insets);

    Bounds Local() const;    // about the pivot
    Bounds InWorld() const;  // of the turned rectangle; in a canvas in pixels
    bool Contains(Vector2 screenPoint) const;
    Vector2 LocalPoint(Vector2 screenPoint) const;  // from the pivot
    Ref<Rect> ParentRect() const;

    // In templates size="0 80" means, where it is stretched, so much more than what the anchors span.
    // "fill", "centre", "top", "bottom left", "stretch top" ...: both anchors and the pivot by name.
    void SetAnchor(std::string name);

 private:
    friend class SceneObject;
    Vector2 ParentSize() const;
    Vector2 AnchorPoint() const;  // from the parent's pivot
    Vector2 PlaceInParent() const { return AnchorPoint() + anchoredPosition; }
    void SetPlaceInParent(Vector2 place) { anchoredPosition = place - AnchorPoint(); }
};

}  // namespace lamp
