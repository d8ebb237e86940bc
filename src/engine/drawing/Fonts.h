#pragma once
#include <array>
#include <memory>
#include <string>

#include "engine/drawing/Pixels.h"

namespace lamp {

// The game's typeface, for Latin, Hangul, Kana and Han together. Measures are taken at one fixed size and
// scaled, so they are the same on every screen and without one.
class Fonts {
 public:
    // Han characters differ by country: "KR", "JP", "SC" or "TC".
    void SetRegion(const std::string& to);

    // For a size of 1. A line is as high as its letters need, with the middle of capitals and Han in its
    // middle.
    static constexpr float lineHeight = 1.2f, ascent = 0.98f;
    float Advance(char32_t c, bool bold);

    struct Glyph {
        Pixels pixels;          // white, straight opacity
        int left = 0, top = 0;  // of the pixels, from the pen's place on the base line; top counts up
    };
    Glyph Draw(char32_t c, bool bold, int size, int outline);
    int Version() const { return version; }  // another one: glyphs drawn before are out of date

    void Close();

 private:
    struct Face;
    Face& Get(bool bold);

    std::array<std::shared_ptr<Face>, 2> faces;
    std::string region = "KR";
    int version = 0;
};

extern Fonts fonts;

}  // namespace lamp
