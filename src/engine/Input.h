#pragma once
#include <string>
#include <vector>

#include "engine/SceneObject.h"

namespace lamp {

// The one pointer (first finger or left mouse button), the back key and typed text. The window reports them,
// or a test acts as the player; both take effect at the beginning of the next frame.
class Input {
 public:
    // For the game, polled in Frame.
    bool PointerDown() const { return pointerDown; }             // it went down this frame, whatever was hit
    Vector2 PointerPosition() const { return pointerPosition; }  // pixels from the lower left
    bool BackDown() const { return backDown; }

    // The player's side.
    void Press(Vector2 place);
    void Move(Vector2 place);
    void Release();
    void Cancel();  // nobody will say where it is let go: it clicks nothing
    void Tap(Vector2 place);
    void Tap(const Ref<SceneObject>& object);  // in its middle; an error when it is hidden
    void Wheel(float notches);
    void Back();
    void Type(std::string text);
    void Compose(std::string unfinished);  // what an input method has not yet typed
    void Enter();
    void Tab();
    void Erase(int behind = 0);  // the character before the cursor, or the one behind it
    void MoveCursor(int by);

    struct Report {
        enum class Kind { Press, Move, Release, Cancel, Wheel, Back, Text, Compose, Enter, Tab, Erase, Step };
        Kind kind;
        Vector2 place;
        float amount = 0;
        std::string text;
    };
    // The main loop's side: takes what was reported and hands it to the interface.
    void BeginFrame();

 private:
    std::vector<Report> reports;
    Vector2 pointerPosition;
    bool pointerDown = false, backDown = false;
};

extern Input input;

}  // namespace lamp
