#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/FieldText.h"
#include "engine/drawing/Pixels.h"

namespace lamp {

class PictureSource;

// Widths at the edges that keep their shape while the middle stretches, in pixels.
struct Slices {
    float left = 0, top = 0, right = 0, bottom = 0;
    explicit operator bool() const { return left + top + right + bottom > 0; }
};

// One picture of the list. It is drawn from its entry when it is needed, as large as it is needed.
class Picture {
 public:
    Picture(std::string name, const PictureSource& source);
    ~Picture();

    const std::string& Name() const { return name; }
    const std::string& Atlas() const;
    Vector2 Size() const { return size; }  // in pixels, as its entry has it
    Vector2 WorldSize() const { return size * (1 / pixelsPerUnit); }
    Vector2 Pivot() const { return pivot; }  // 0 to 1 from the lower left: where a part of a figure turns
    const Slices& Border() const { return border; }

    // From the lower left, 0 to 1. Nothing outside.
    float Opacity(float u, float v) const;
    Pixels Draw(float scale) const;
    float Sharpest() const { return sharpest; }  // a larger scale shows nothing more

 private:
    friend class PictureSource;
    std::string name;
    const PictureSource& source;
    Vector2 size{128, 128}, pivot{0.5f, 0.5f};
    Slices border;
    float pixelsPerUnit = 100;
    float sharpest = 2;
    mutable std::unique_ptr<Pixels> touched;  // a small one, for Opacity
};

// All pictures by name, from the lists under assets/pictures/. Names are unique over all atlases.
class Pictures {
 public:
    Pictures();
    ~Pictures();

    const Picture* Find(std::string_view name);  // none when there is no such picture
    const Picture* Find(std::string_view name, std::string_view atlas);
    std::vector<std::string> Names();  // in the order of the lists

 private:
    friend class PictureSource;
    std::unique_ptr<PictureSource> source;
    std::unordered_map<std::string, std::unique_ptr<const Picture>> known;
};

extern Pictures pictures;

template <>
struct FieldText<const Picture*> {
    static bool Parse(std::string_view text, const Picture*& value) {
        value = pictures.Find(text);
        return value || text.empty();
    }
};

}  // namespace lamp
