#pragma once
#include <memory>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/drawing/Pixels.h"

struct SDL_Window;

namespace lamp {

// What a Painter hands over: triangles of textures, in pixels from the upper left.
class DrawTarget {
 public:
    struct ByteColour {
        uint8_t r = 255, g = 255, b = 255, a = 255;
        bool operator==(const ByteColour&) const = default;
    };
    struct Vertex {
        Vector2 place;
        ByteColour colour;
        Vector2 texel;  // 0 to 1 in the texture
    };
    struct Area {
        int left = 0, top = 0, right = 0, bottom = 0;
    };
    enum class Blend { Over, Add };

    virtual ~DrawTarget() = default;
    virtual int Width() const = 0;
    virtual int Height() const = 0;

    // Textures are known by number, from 0; no number is given twice until all have gone.
    virtual int MakeTexture(int width, int height) = 0;
    virtual void Update(int texture, int x, int y, Pixels separated) = 0;
    virtual void DropTexture(int texture) = 0;
    virtual void DropTextures() = 0;

    virtual void Clear(ByteColour colour) = 0;
    virtual void SetClip(const Area& area) = 0;
    virtual void Draw(int texture, Blend blend, const std::vector<Vertex>& vertices,
                      const std::vector<int>& indices) = 0;
    virtual void Show() = 0;
    virtual Pixels Read() = 0;
};

// In a window, by the graphics driver; none when there is no driver for it.
std::unique_ptr<DrawTarget> MakeDriverTarget(SDL_Window& window);

}  // namespace lamp
