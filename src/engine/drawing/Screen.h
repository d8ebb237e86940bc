#pragma once
#include <filesystem>
#include <string>

#include "engine/base/Geometry.h"

namespace lamp {

// The window, or a picture of the same size when there is none.
class Screen {
 public:
    void OpenWindow(const std::string& title);  // false-safe: without a display it stays off-screen
    void StayOffscreen(int width, int height);
    void Close();
    bool HasWindow() const;

    int Width() const { return width; }
    int Height() const { return height; }
    Bounds SafeArea() const;  // pixels
    void Resize(int toWidth, int toHeight);

    void Poll();  // window events into Input and MainLoop
    void Draw();  // with a window: every frame; without one nothing is drawn unless a picture is asked for
    bool SavePicture(const std::filesystem::path& file);

 private:
    int width = 1920, height = 1080;
};

extern Screen screen;

}  // namespace lamp
