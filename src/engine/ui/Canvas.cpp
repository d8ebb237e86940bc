/*
 * Keeps the list of existing canvases, which All sorts in place, and fits those on the screen to
 * its size through their Rect and scale.
 */
#include "engine/ui/Canvas.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"

namespace lamp {

template <>
struct FieldText<Canvas::Fit> {
    static bool Parse(std::string_view text, Canvas::Fit& value) {
        return ParseName(text, {"expand", "match"}, value);
    }
};

DESCRIBE(Canvas, Component, visible, order, reference, fit, match, isInWorld, layer)
OPTIONAL_FIELDS(Canvas, camera)
DESCRIBE(DrawAbove, Component, order)

static std::vector<Canvas*>& Known() {
    static std::vector<Canvas*> all;
    return all;
}

const std::vector<Canvas*>& Canvas::All() {
    auto& all = Known();
    std::stable_sort(all.begin(), all.end(),
                     [](const Canvas* a, const Canvas* b) { return a->order < b->order; });
    return all;
}

void Canvas::Created() {
    Known().push_back(this);
    Fitted();
}

void Canvas::Destroyed() {
    std::erase(Known(), this);
}

void Canvas::Fitted() {
    if (isInWorld) return;
    const Vector2 pixels = screen.Size(), room = screen.SafeArea().Size();
    const Vector2 scales{room.x / reference.x, room.y / reference.y};
    // For a reference of 1920 x 1080 and a safe area of 2400 x 1080 the scales are 1.25 and 1:
    // Expand takes 1, Match at 0.5 takes about 1.118.
    const float scale = fit == Fit::Expand ? std::min(scales.x, scales.y)
                                           : std::pow(scales.x, 1 - match) * std::pow(scales.y, match);
    const Ref<Rect> rect = GetOrAdd<Rect>();
    rect->anchorMin = rect->anchorMax = rect->pivot = {0.5f, 0.5f};
    // Divided by the scale that is set below, so the canvas covers the whole screen, not just the
    // safe area.
    rect->SetSize(pixels * (1 / scale));
    Object().SetLocalPosition(pixels * 0.5f);
    Object().SetLocalScale({scale, scale, 1});
}

}  // namespace lamp
