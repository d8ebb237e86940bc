/*
 * Collects what one camera shows of the world and paints it from back to front. The constructor
 * walks both object trees, gathers visible graphics and canvases with their transforms and sorts
 * them; Draw then goes through that list. The list holds plain pointers and transforms from the
 * moment of the walk, so a view must not outlive the objects or be kept while they move.
 */
#include "engine/drawing/WorldView.h"

#include "engine/MainLoop.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Screen.h"
#include "engine/ui/CanvasView.h"

namespace lamp {

WorldView::WorldView(const Camera& camera) : camera(camera) {
    Walk(mainLoop.SurvivingRoot(), {});
    Walk(mainLoop.SceneRoot(), {});
    // Must be stable: equal layer and order keep the order of the walk, parents before children
    // and the surviving tree before the scene.
    std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) {
        return std::pair(a.layer, a.order) < std::pair(b.layer, b.order);
    });
}

void WorldView::Walk(const SceneObject& object, const Transform2D& parent) {
    const Transform2D toWorld = parent * object.ToParent();
    bool isInterface = false;
    object.ForEachComponent([&](const Component& component) {
        if (const auto* canvas = dynamic_cast<const Canvas*>(&component)) {
            isInterface = true;
            if (canvas->isInWorld && canvas->IsRunning() && canvas->visible &&
                (!canvas->camera || canvas->camera == &camera))
                items.push_back({canvas->layer, canvas->order, nullptr, canvas, parent});
        } else if (const auto* graphic = dynamic_cast<const WorldGraphic*>(&component)) {
            if (graphic->IsRunning() && graphic->visible)
                items.push_back(
                    {static_cast<int>(graphic->layer), graphic->order, graphic, nullptr, toWorld});
        }
    });
    // CanvasView draws what is below a canvas, so the walk ends here, even for a canvas that isn't
    // shown in the world.
    if (isInterface) return;
    object.ForEachChild([&](const SceneObject& child) {
        if (child.IsShown()) Walk(child, toWorld);
    });
}

void WorldView::Draw(Painter& painter) {
    const Bounds view = camera.View();
    // Pixels per world unit: 1080 pixels for a view 10 high give 108. The view's lower left corner
    // lands on 0, 0.
    const float scale = static_cast<float>(screen.Height()) / view.Size().y;
    const Transform2D toScreen = Transform2D::Of(view.min * -scale, 0, {scale, scale});
    for (const Item& item : items) {
        if (item.canvas) {
            // One for each canvas, so that it is painted at its own place between the graphics.
            CanvasView canvas;
            canvas.Add(*item.canvas, toScreen * item.toWorld);
            canvas.Draw(painter);
        } else if (item.graphic->GetBounds().Overlaps(view)) {
            item.graphic->Draw(painter, toScreen * item.toWorld);
        }
    }
}

}  // namespace lamp
