#pragma once
#include <string>

#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"

namespace lamp {

// Pressed and let go on it is a click. Off, it takes the touch and gives none.
class Button final : public Component, public PointerListener {
 public:
    Event<> onClick;
    bool interactable = true;

    lamp::Ref<lamp::Image> Image() const { return Get<lamp::Image>(); }
    void Click();  // as by the player, when interactable
    bool IsPressed() const { return isPressed; }

    void PointerDown(const PointerEvent&) override { isPressed = interactable; }
    void PointerUp(const PointerEvent&) override { isPressed = false; }
    void PointerClick(const PointerEvent&) override { Click(); }
    void Disabled() override { isPressed = false; }

 private:
    bool isPressed = false;
};

class Toggle final : public Component, public PointerListener {
 public:
    Event<bool> OnChange;
    bool interactable = true;
    Ref<SceneObject> mark;  // shown while it is on

    bool IsOn() const { return isOn; }
    void Set(bool on);
    void SetSilently(bool on);
    void Click();
    void PointerClick(const PointerEvent&) override { Click(); }
    void Created() override { SetSilently(isOn); }

 private:
    bool isOn = false;
};

class Slider final : public Component, public PointerListener {
 public:
    Event<float> OnChange;  // also when set by code
    bool interactable = true;
    Ref<lamp::Image> fillImage;
    Ref<Rect> knob;

    float Value() const { return value; }  // 0 to 1
    void Set(float to);
    void SetSilently(float to);
    void Created() override { SetSilently(value); }
    bool KeepsDrag() const override { return true; }
    void PointerDown(const PointerEvent& event) override;
    void PointerDrag(const PointerEvent& event) override;

 private:
    void Follow(const PointerEvent& event);
    float value = 0;
};

// One line that the player types, with the system's input methods.
class TextEntry final : public Component, public PointerListener {
 public:
    Event<std::string> OnChange;   // after each change, by code too; a handler may set the text again
    Event<std::string> OnEndEdit;  // on Enter, or when it loses the keyboard
    Event<> OnEnter;               // then: what the form's button does
    Ref<lamp::Text> label, hint;
    int limit = 1000;  // of UTF-16 units
    bool masked = false;
    Colour textColour;

    const std::string& GetText() const { return text; }
    void SetText(std::string to);
    void SetSilently(std::string to);
    void TakeKeyboard();
    void LoseKeyboard();
    bool HasKeyboard() const;

    // What the player types goes to the one that has the keyboard.
    static Ref<TextEntry> WithKeyboard();
    void Type(std::string_view typed);
    void Erase(int behind);  // 0: the character before the cursor, 1: the one behind it
    void MoveCursor(int by);
    void Compose(std::string unfinished);  // by an input method, not yet part of the text

    void Created() override;
    void PointerDown(const PointerEvent& event) override;
    void Frame() override;
    void Disabled() override;

 private:
    void KeepComposed();
    void Insert(std::string_view added);
    void Show();
    std::string text, composed;
    std::string early;        // a blank that has overtaken the Korean letter which it ends
    size_t behindCursor = 0;  // characters
    bool isCursorShown = false;
};

// Moves its content by dragging, throwing and the wheel; past the ends it gives way and comes back.
class ScrollView final : public Component {
 public:
    bool horizontal = false, vertical = true;
    Ref<Rect> viewport;  // cuts what stands outside; its own rectangle when none is set
    Ref<Rect> content;   // code may set its anchoredPosition too
    Event<> onMove;      // on every change of that, whoever made it; a handler may move and re-use items

    void Created() override;
    void LateFrame() override;
    void Disabled() override { speed = {}; }
    void Rewind();  // to its beginning, also when it still glides

    // The side of Touches. Places are in pixels.
    bool Halt();  // whether it ran so fast that the finger can have meant nothing else
    void BeginDrag(Vector2 place);
    void Drag(Vector2 place);
    void EndDrag();
    void Wheel(float notches);

 private:
    Vector2 Overshoot() const;
    void Move(Vector2 by);
    Vector2 speed, lastPlace, lastPosition, draggedBy;
    bool isDragged = false;
};

}  // namespace lamp
