#pragma once
#include <vector>

#include "engine/Input.h"
#include "engine/ui/Pointer.h"

namespace lamp {

class ScrollView;

// Brings touches to what they hit: the frontmost thing that takes them, or its nearest parent that listens.
// A scroll view that begins to move takes the finger away from what was pressed in it.
class Touches {
 public:
    void Take(const Input::Report& report);
    // Once a frame: what was hidden or disabled under the finger hears no more, even if it comes back.
    void DropHidden();

    Ref<SceneObject> HitAt(Vector2 place) const;

 private:
    using Listener = void (PointerListener::*)(const PointerEvent&);

    void Press(Vector2 place);
    void Move(Vector2 place);
    void Release();
    void Wheel(float notches);
    void Tell(Listener callback);
    bool IsLeftOver(Vector2 at, const Ref<SceneObject>& under) const;
    bool BeginScroll(Vector2 by);

    std::vector<Ref<Component>> pressed;  // the listening components of one object
    Ref<SceneObject> hit;
    Ref<ScrollView> scroll;  // that follows the finger
    Vector2 pressPlace, place;
    bool isHeld = false;
    Ref<SceneObject> released;  // last
    double releaseTime = -1;
};

extern Touches touches;

}  // namespace lamp
