#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

namespace lamp {

// A drawing in memory: red, green, blue and opacity, a byte each, rows from the top. Colours are multiplied
// by their opacity, so that layers add up right; Separated() undoes that for textures and files.
class Pixels {
 public:
    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), bytes(size_t(width) * height * 4) {}
    // Stretches the drawing to that size; an unreadable one is empty and logged.
    static Pixels FromSvg(const std::string& svg, int width, int height);

    int Width() const { return width; }
    int Height() const { return height; }
    uint8_t* At(int x, int y) { return &bytes[(size_t(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &bytes[(size_t(y) * width + x) * 4]; }

    void Blur(float radius);
    void Put(const Pixels& over, int x = 0, int y = 0);  // from the upper left; it has to fit
    void PutInside(const Pixels& over);                  // of the same size; only where something is
    Pixels Halved() const;
    Pixels Stretched(int toWidth, int toHeight) const;

    Pixels Separated() const;  // what is clear takes the colour beside it, so that edges stay clean
    bool Save(const std::filesystem::path& file) const;  // a separated one, as PNG

 private:
    int width = 0, height = 0;
    std::vector<uint8_t> bytes;
};

}  // namespace lamp
