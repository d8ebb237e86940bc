/*
 * Finds the running camera that counts as the main one, keeping it until it stops, and works out
 * which part of the world a camera shows.
 */
#include "engine/drawing/Camera.h"

#include "engine/MainLoop.h"
#include "engine/drawing/Screen.h"

namespace lamp {

DESCRIBE(Camera, Component, size)

Ref<Camera> Camera::Main() {
    static Ref<Camera> last;
    if (!last || !last->IsRunning()) last = FindFirst<Camera>();
    return last;
}

Bounds Camera::View() const {
    const Vector2 centre = Object().Position(), pixels = screen.Size();
    // Size 5 on 1920 x 1080 pixels gives half a width of 8.89.
    const Vector2 half{size * pixels.x / pixels.y, size};
    return {centre - half, centre + half};
}

Vector2 Camera::ToViewport(Vector2 point) const {
    const Bounds view = View();
    const Vector2 whole = view.Size(), from = point - view.min;
    return {from.x / whole.x, from.y / whole.y};
}

}  // namespace lamp
