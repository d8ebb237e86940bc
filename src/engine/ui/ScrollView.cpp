/*
 * Moves content by drag, throw and wheel. Drag moves it at once and adds up the way; LateFrame
 * turns that sum into a speed or, with the finger gone, lets the speed fade and draws the content
 * back by Overshoot. It also compares the position with the last one seen, so moves made by other
 * code raise onMove too.
 */
#include "engine/base/Clock.h"
#include "engine/ui/Controls.h"

namespace lamp {

void ScrollView::Created() {
    if (!viewport) viewport = Get<Rect>();
    if (content) lastPosition = content->anchoredPosition;
}

// How far the content has to go back so that it fills the viewport again. One that is smaller rests where its
// pivot says.
Vector2 ScrollView::Overshoot() const {
    const Bounds view = viewport->Local(), own = content->Object().ToParent() * content->Local();
    const auto along = [](float low, float high, float from, float to, float pivot) {
        // Smaller content is counted as large as the viewport: 40 in a view of 100 with pivot 0
        // gets its 60 added above, and so rests at the lower edge.
        if (const float room = (to - from) - (high - low); room > 0) {
            low -= room * pivot;
            high += room * (1 - pivot);
        }
        if (low > from) return from - low;
        return high < to ? to - high : 0.f;
    };
    return {horizontal ? along(own.min.x, own.max.x, view.min.x, view.max.x, content->pivot.x) : 0,
            vertical ? along(own.min.y, own.max.y, view.min.y, view.max.y, content->pivot.y) : 0};
}

static Vector2 WaysOf(const ScrollView& view) {
    return {view.horizontal ? 1.f : 0, view.vertical ? 1.f : 0};
}

void ScrollView::Move(Vector2 by) {
    content->anchoredPosition = content->anchoredPosition + by * WaysOf(*this);
}

void ScrollView::Rewind() {
    speed = {};
    if (content) Move(content->anchoredPosition * -1);
}

bool ScrollView::Halt() {
    constexpr float fast = 150;
    return std::exchange(speed, {}).Length() > fast;
}

void ScrollView::BeginDrag(Vector2 place) {
    isDragged = true;
    lastPlace = viewport->LocalPoint(place);
    speed = draggedBy = {};
}

// Past the ends it follows at a third.
void ScrollView::Drag(Vector2 place) {
    if (!IsRunning() || !isDragged) return;
    const Vector2 now = viewport->LocalPoint(place), beyond = Overshoot();
    const Vector2 by = (now - lastPlace) * WaysOf(*this);
    lastPlace = now;
    // Opposite signs mean moving further out: at an overshoot of -20, 10 becomes 3.5, while -10
    // counts in full.
    const Vector2 grip{beyond.x * by.x < 0 ? 0.35f : 1, beyond.y * by.y < 0 ? 0.35f : 1};
    Move(by * grip);
    draggedBy = draggedBy + by * grip;
}

void ScrollView::EndDrag() {
    isDragged = false;
}

void ScrollView::Wheel(float notches) {
    constexpr float notch = 90;
    speed = {};
    Move(vertical ? Vector2{0, -notches * notch} : Vector2{notches * notch, 0});
    // Takes back at once what went past an end, so the wheel causes no springing back.
    Move(Overshoot());
}

void ScrollView::LateFrame() {
    constexpr float slowing = 0.135f, comeBack = 14, slowest = 8;
    const float time = clock.RealFrameTime();
    if (!viewport || !content || time <= 0) return;
    if (isDragged) {
        const Vector2 now = std::exchange(draggedBy, {}) * (1 / time);
        // At 60 frames a second the weight is 0.2, so the speed dies down while a finger rests
        // before letting go.
        const float weight = std::min(1.f, time * 12);
        speed = speed + (now - speed) * weight;
    } else {
        speed = speed * std::pow(slowing, time);
        if (speed.Length() < slowest) speed = {};
        const Vector2 beyond = Overshoot();
        if (beyond.x != 0) speed.x = 0;
        if (beyond.y != 0) speed.y = 0;
        const float back = beyond.Length() < 0.5f ? 1 : std::min(1.f, time * comeBack);
        const Vector2 by = speed * time + beyond * back;
        if (!(by == Vector2())) Move(by);
    }
    if (content->anchoredPosition == lastPosition) return;
    // Stored before the call, so that a move made by a handler is noticed in the next frame.
    lastPosition = content->anchoredPosition;
    onMove.Raise();
}

}  // namespace lamp
