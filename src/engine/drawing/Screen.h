#pragma once
#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/drawing/Pixels.h"
#include "engine/ui/Rect.h"

namespace lamp {

class Painter;

// The window, or a picture of the same size when there is none.
class Screen {
 public:
    Screen();
    ~Screen();
    void OpenWindow(const std::string& title);  // false-safe: without a display it stays off-screen
    void StayOffscreen(int width, int height);
    void Close();
    bool HasWindow() const;

    // The display may go away while the game runs. Nothing can be shown from then on, and the process ends
    // with this call.
    void OnDisplayLost(void (*farewell)());

    int Width() const { return width; }
    int Height() const { return height; }
    Vector2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
    Bounds SafeArea() const;  // pixels
    Insets covered;           // pixels that a notch or round corners take; on a desktop none
    void Resize(int toWidth, int toHeight);

    // The system's keyboard and input methods, for a text that stands there.
    void ShowKeyboard(const Bounds& place);
    void HideKeyboard();

    void Poll();  // window events into Input and MainLoop
    void Draw();  // with a window: every frame; without one nothing is drawn unless a picture is asked for
    void MachineWoke();
    void KeepPicture();  // in this frame, in which nothing that is seen has changed
    // What is shown stays until all pictures of what comes next are drawn; no game time passes meanwhile.
    void Hold();
    bool IsHeld() const;
    Pixels TakePicture();
    bool SavePicture(const std::filesystem::path& file) { return TakePicture().Save(file); }

 private:
    struct Device;  // window and painter
    void DrawWith(Painter& painter);

    int width = 1920, height = 1080;
    std::unique_ptr<Device> device;
};

extern Screen screen;

}  // namespace lamp
