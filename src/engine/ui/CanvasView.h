#pragma once
#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace lamp {

class ScrollView;

// What there is to be seen of canvases, from back to front, with its place on the screen. Drawing walks it
// forwards, a touch backwards, so both agree on what is in front. Good until something changes.
class CanvasView {
 public:
    struct Item {
        Graphic* graphic;
        Transform2D toScreen;
        float opacity;  // of the groups around it
        int clip;       // of Clips(); below 0: none
        bool takesTouches;
    };

    void Add(const Canvas& canvas, const Transform2D& toScreen);  // of what the canvas's parent has
    void AddScreen();                                             // all that stand on the screen

    const std::vector<Item>& Items() const { return items; }
    const std::vector<Bounds>& Clips() const { return clips; }
    bool SkipCovered();  // what is behind a solid picture that fills the screen; true: there is one
    void Draw(Painter& painter) const;

 private:
    struct State {
        Transform2D toScreen;
        float opacity = 1;
        int clip = -1;
        bool takesTouches = true;
        const SceneObject* viewport = nullptr;  // cuts what is in it
    };
    struct Lifted {  // waits for its turn in front
        const SceneObject* object;
        State state;
        int order;
    };

    void Walk(const SceneObject& object, State state, bool isLifted);
    int Cut(const Rect& rect, const State& state);

    std::vector<Item> items;
    size_t first = 0;  // to be drawn
    std::vector<Bounds> clips;
    std::vector<Lifted> lifted;
};

}  // namespace lamp
