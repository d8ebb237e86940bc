#pragma once
#include <cstdlib>

#include "engine/base/Crew.h"
#include "engine/drawing/DrawTarget.h"

namespace lamp {

// Draws into memory, for machines without a graphics driver and for runs without a screen; a window, when it
// has one, is shown the result. Smooth at any turn and scale, and several times faster than the software
// renderer of the window library: what is asked for is noted, and all cores draw it together, each a strip of
// the picture.
class MemoryTarget final : public DrawTarget {
 public:
    MemoryTarget(int width, int height, SDL_Window* window = nullptr);

    int Width() const override { return width; }
    int Height() const override { return height; }
    int MakeTexture(int textureWidth, int textureHeight) override;
    void Update(int texture, int x, int y, const Pixels& separated) override;
    void DropTextures() override;
    void Clear(ByteColour colour) override;
    void SetClip(const Area& area) override;
    void Draw(int texture, Blend blend, const std::vector<Vertex>& vertices,
              const std::vector<int>& indices) override;
    void Show() override;
    Pixels Read() override;

 private:
    struct Free {
        void operator()(uint32_t* memory) const { std::free(memory); }
    };
    struct Texture {
        int width, height;
        std::unique_ptr<uint32_t[], Free> texels;  // colours multiplied by their opacity
    };
    struct Command {
        int texture;
        Blend blend;
        Area clip;
        std::vector<Vertex> vertices;
        std::vector<int> indices;
    };
    struct Slope;

    void DrawNoted();
    void DrawStrip(int top, int bottom);
    void DrawCommand(const Command& command, const Area& area);
    void DrawShape(const Texture& texture, Blend blend, const Vertex* const* corners, int count,
                   const Area& area);
    void DrawSpan(const Texture& texture, Blend blend, uint32_t* to, int count, const Slope& slope, float x,
                  float y) const;

    int width, height;
    SDL_Window* window;
    std::vector<uint32_t> pixels;  // opacity, red, green, blue from the highest byte down
    std::vector<Texture> textures;
    Area clip;
    std::vector<Command> noted;  // keeps its memory: the first `notedCount` count
    size_t notedCount = 0;
    const int strips;
    Crew crew{strips - 1};
};

}  // namespace lamp
