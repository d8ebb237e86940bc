/*
 * Flattens canvases into one list of items, from back to front, and draws it. Add walks the tree
 * of objects, parents before children, handing place, opacity, clip and touchability down by
 * value, so siblings do not affect each other. Objects with a DrawAbove are put off until the rest
 * of their canvas is done. SkipCovered belongs between adding and Draw: it only moves the start of
 * drawing, and the items before it stay in the list.
 */
#include "engine/ui/CanvasView.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/Screen.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"

namespace lamp {

void CanvasView::AddScreen() {
    for (const Canvas* canvas : Canvas::All())
        if (!canvas->isInWorld) Add(*canvas, {});
}

static bool FillsScreen(const Rect& rect, const Transform2D& toScreen) {
    const Bounds area = rect.Local();
    const Vector2 low = toScreen * area.min, high = toScreen * area.max;
    constexpr float rounding = 0.5f;
    return std::max(low.x, low.y) <= rounding && high.x >= screen.Size().x - rounding &&
           high.y >= screen.Size().y - rounding;
}

static bool HidesAll(const CanvasView::Item& item) {
    const auto* image = dynamic_cast<const Image*>(item.graphic);
    // Anything see-through or cut would let the items behind it show, so the opacity of the groups
    // counts as well.
    return image && image->isSolid && item.clip < 0 && item.opacity * image->colour.a >= 1 &&
           FillsScreen(*image->GetRect(), item.toScreen);
}

bool CanvasView::SkipCovered() {
    const auto last = std::find_if(items.rbegin(), items.rend(), HidesAll);
    if (last == items.rend()) return false;
    // Searched from the front, so this is the foremost cover. If it is item 6, rend() - last is 7
    // and first becomes 6: the cover itself is still drawn.
    first = items.rend() - last - 1;
    return true;
}

void CanvasView::Add(const Canvas& canvas, const Transform2D& toScreen) {
    if (!canvas.IsRunning() || !canvas.visible) return;
    Walk(canvas.Object(), {toScreen}, true);
    while (!lifted.empty()) {
        // Emptied before the walk, because Walk may add to it: a lifted object can hold others to
        // be lifted, and these come in the next round.
        auto next = std::exchange(lifted, {});
        std::stable_sort(next.begin(), next.end(),
                         [](const auto& a, const auto& b) { return a.order < b.order; });
        for (const Lifted& each : next) Walk(*each.object, each.state, true);
    }
}

void CanvasView::Walk(const SceneObject& object, State state, bool isLifted) {
    // Without this object's own transform, as a lifted object is walked again from this state and
    // applies it then.
    const State outer = state;
    state.toScreen = state.toScreen * object.ToParent();
    if (&object == state.viewport) state.clip = Cut(*object.GetRect(), state);
    bool waits = false;
    // Hides the member of the same name: here it is where this object's own items begin.
    const size_t first = items.size();
    object.ForEachComponent([&](Component& component) {
        const std::type_info& type = typeid(component);
        if (type == typeid(ScrollView)) {
            const Ref<Rect>& viewport = static_cast<const ScrollView&>(component).viewport;
            state.viewport = viewport ? &viewport->Object() : nullptr;
            // A scroll view can be its own viewport, and then the check before this loop came too
            // early.
            if (state.viewport == &object) state.clip = Cut(*object.GetRect(), state);
        }
        // Stands after the scroll view's part, so one that is not running still cuts its content.
        if (!component.IsRunning()) return;
        if (type == typeid(DrawAbove) && !isLifted) {
            lifted.push_back({&object, outer, static_cast<const DrawAbove&>(component).order});
            waits = true;
        } else if (type == typeid(GroupOpacity)) {
            const auto& group = static_cast<const GroupOpacity&>(component);
            // Groups multiply, 0.5 within 0.5 giving 0.25, and touches once switched off stay off
            // further down.
            state.opacity *= group.opacity;
            state.takesTouches &= group.takesTouches;
        } else if (type == typeid(Button) && static_cast<const Button&>(component).IsPressed() &&
                   !FillsScreen(*object.GetRect(), state.toScreen)) {  // the shade around a window stays
            constexpr float pressedScale = 0.95f;
            state.toScreen = state.toScreen * Transform2D::Of({}, 0, {pressedScale, pressedScale});
        } else if (auto* graphic = dynamic_cast<Graphic*>(&component);
                   graphic && graphic->visible && object.GetRect()) {
            items.push_back({graphic, state.toScreen, state.opacity, state.clip, state.takesTouches});
        }
    });
    if (waits) {
        // Drops graphics that were listed before the DrawAbove was met. They come again, with the
        // children, in the later walk.
        items.resize(first);
        return;
    }
    // Switches of the same object count, wherever they stand among its components.
    for (size_t i = first; i < items.size(); ++i) {
        items[i].toScreen = state.toScreen;
        items[i].opacity = state.opacity;
        items[i].takesTouches = state.takesTouches;
    }
    object.ForEachChild([&](const SceneObject& child) {
        // A child with a Canvas of its own is left out here, as it is added as a canvas for
        // itself.
        if (child.IsShown() && !child.Get<Canvas>()) Walk(child, state, false);
    });
}

// What scrolls ends inside the rim of the panel that it lies in.
static Bounds InsideRim(const Rect& rect) {
    Bounds area = rect.Local();
    const auto panel = rect.Get<Image>();
    if (!panel || !panel->picture || !panel->picture->Border()) return area;
    constexpr Vector2 rim{4, 4};
    return {area.min + rim, area.max - rim};
}

int CanvasView::Cut(const Rect& rect, const State& state) {
    Bounds cut = state.toScreen * InsideRim(rect);
    // A viewport within another shows only what both have in common.
    if (state.clip >= 0) {
        const Bounds& outer = clips[state.clip];
        cut.min = {std::max(cut.min.x, outer.min.x), std::max(cut.min.y, outer.min.y)};
        cut.max = {std::min(cut.max.x, outer.max.x), std::min(cut.max.y, outer.max.y)};
    }
    // Items and states hold the index, which stays right when the vector grows and moves.
    clips.push_back(cut);
    return static_cast<int>(clips.size()) - 1;
}

static bool IsInside(const CanvasView::Item& item, const Bounds& clip) {
    constexpr float overhang = 60;  // letters and pressed buttons may stand out a little
    const Bounds area = item.graphic->Object().GetRect()->Local();
    const Vector2 centre = item.toScreen * area.Centre(), corner = item.toScreen * area.max;
    // The distance to a corner is the same however the item is turned, so the square around the
    // centre covers it at any angle.
    const float reach = (corner - centre).Length() + overhang;
    return clip.Overlaps({centre - Vector2{reach, reach}, centre + Vector2{reach, reach}});
}

void CanvasView::Draw(Painter& painter) const {
    int clip = -1;
    for (size_t i = first; i < items.size(); ++i) {
        const Item& item = items[i];
        // The painter is told only when the clip changes, so neighbours in the same viewport share
        // one call.
        if (item.clip != clip) {
            clip = item.clip;
            if (clip >= 0)
                painter.Clip(clips[clip]);
            else
                painter.Unclip();
        }
        if (clip < 0 || IsInside(item, clips[clip])) item.graphic->Draw(painter, item.toScreen, item.opacity);
    }
    // Leaves the painter without this clip for whatever is drawn next.
    if (clip >= 0) painter.Unclip();
}

}  // namespace lamp
