/*
 * Works out the size and place of a rectangle from its anchors, pivot and offsets at the moment it
 * is asked, going up to the parent's size where the anchors stand apart. Setters turn sizes,
 * insets or anchor names back into these few fields. Hit tests bring the screen point into the
 * rectangle's own system, so turned and scaled ones need no special case.
 */
#include "engine/ui/Rect.h"

#include "engine/base/Log.h"

namespace lamp {

template <>
struct FieldText<Insets> {
    static bool Parse(std::string_view text, Insets& value) {
        std::vector<float> n;
        if (!ParseFloats(text, n)) return false;
        if (n.size() == 1) value = {n[0], n[0], n[0], n[0]};
        if (n.size() == 4) value = {n[0], n[1], n[2], n[3]};
        return n.size() == 1 || n.size() == 4;
    }
};

DESCRIBE(Rect, Component)
OPTIONAL_FIELDS(Rect, anchorMin, anchorMax, pivot)
DESCRIBE_SETTERS(Rect, {MakeField("anchor", &Rect::SetAnchor), MakeField("size", &Rect::extraSize),
                        MakeField("place", &Rect::anchoredPosition), MakeField("inset", &Rect::SetInsets)})

Ref<Rect> Rect::ParentRect() const {
    const Ref<SceneObject> parent = Object().Parent();
    return parent ? Ref<Rect>(parent->GetRect()) : Ref<Rect>();
}

Vector2 Rect::ParentSize() const {
    const SceneObject* parent = Object().parent;
    // Without a parent rectangle the anchors span nothing, and extraSize is the whole size.
    return parent && parent->rect ? parent->rect->Size() : Vector2{};
}

Vector2 Rect::Size() const {
    if (anchorMin == anchorMax) return extraSize;
    return (anchorMax - anchorMin) * ParentSize() + extraSize;
}

void Rect::SetSize(Vector2 size) {
    // The inverse of Size: under a parent 800 wide with anchors 0 and 1, a width of 500 is kept as
    // -300.
    extraSize = anchorMin == anchorMax ? size : size - (anchorMax - anchorMin) * ParentSize();
}

Vector2 Rect::AnchorPoint() const {
    const SceneObject* parent = Object().parent;
    if (!parent || !parent->rect) return {};
    // Anchors 0 and 1 with pivot 0.25 in a parent 800 wide, pivot 0.5, give (0.25 - 0.5) * 800 =
    // -200.
    const Vector2 between = anchorMin + (anchorMax - anchorMin) * pivot;
    return (between - parent->rect->pivot) * parent->rect->Size();
}

Insets Rect::GetInsets() const {
    const Vector2 low = anchoredPosition - extraSize * pivot, high = low + extraSize;
    return {low.x, -high.x, -high.y, low.y};
}

void Rect::SetInsets(Insets insets) {
    extraSize = {-insets.left - insets.right, -insets.top - insets.bottom};
    // Needs the new extraSize: left 10 and right 30 give -40, and with pivot 0.5 the position 10 -
    // 20 = -10.
    anchoredPosition = Vector2{insets.left, insets.bottom} + extraSize * pivot;
}

Bounds Rect::Local() const {
    const Vector2 size = Size(), low = pivot * size * -1;
    return {low, low + size};
}

Bounds Rect::InWorld() const {
    return Object().ToWorld() * Local();
}

Vector2 Rect::LocalPoint(Vector2 screenPoint) const {
    return Object().ToWorld().Inverse() * screenPoint;
}

bool Rect::Contains(Vector2 screenPoint) const {
    return Local().Contains(LocalPoint(screenPoint));
}

void Rect::SetAnchor(std::string name) {
    Vector2 low{0.5f, 0.5f}, high{0.5f, 0.5f};
    const bool stretched = name.starts_with("stretch");
    for (const std::string& word : Split(name, " ")) {
        if (word == "left")
            low.x = high.x = 0;
        else if (word == "right")
            low.x = high.x = 1;
        else if (word == "bottom")
            low.y = high.y = 0;
        else if (word == "top")
            low.y = high.y = 1;
        else if (word == "fill")
            low = {0, 0}, high = {1, 1};
        else if (word != "centre" && word != "stretch")
            log.Error("no such anchor: " + name);
    }
    pivot = {(low.x + high.x) / 2, (low.y + high.y) / 2};
    // "stretch top" comes here with y at 1 and gets x from 0 to 1 and the pivot (0.5, 1). A bare
    // "stretch" has no edge to follow and stays centred.
    if (stretched && low.y != 0.5f)
        low.x = 0, high.x = 1, pivot.x = 0.5f;  // along the top or bottom
    else if (stretched && low.x != 0.5f)
        low.y = 0, high.y = 1, pivot.y = 0.5f;  // along a side
    anchorMin = low;
    anchorMax = high;
}

}  // namespace lamp
