#pragma once
#include "engine/base/Geometry.h"

namespace lamp {

struct PointerEvent {
    Vector2 position;  // pixels from the lower left
};

// A component that hears of touches on its object. The press goes to the hit object, else to its nearest
// parent that listens, and to all of its listening components; the release follows wherever the finger is by
// then.
class PointerListener {
 public:
    virtual ~PointerListener() = default;
    virtual void PointerDown(const PointerEvent&) {}
    virtual void PointerUp(const PointerEvent&) {}
    virtual void PointerDrag(const PointerEvent&) {}   // only when it moves
    virtual void PointerClick(const PointerEvent&) {}  // pressed and let go on it
    virtual bool KeepsDrag() const { return false; }   // true: no scroll view takes the finger away
};

}  // namespace lamp
