#pragma once
#include <atomic>
#include <deque>
#include <optional>
#include <thread>

#include "engine/base/Crew.h"
#include "engine/drawing/DrawTarget.h"

namespace lamp {

// Draws into memory, for machines without a graphics driver and for runs without a screen; a window, when it
// has one, is shown the result. Smooth at any turn and scale, and several times faster than the software
// renderer of the window library: what is asked for is noted, and all cores draw it together, each a strip of
// the picture. In a window the game goes on meanwhile: a picture is shown with the next one's end.
class MemoryTarget final : public DrawTarget {
 public:
    MemoryTarget(int width, int height, SDL_Window* window = nullptr);
    ~MemoryTarget() override;

    int Width() const override { return width; }
    int Height() const override { return height; }
    int MakeTexture(int textureWidth, int textureHeight) override;
    void Update(int texture, int x, int y, Pixels separated) override;
    void DropTexture(int texture) override;
    void DropTextures() override;
    void Clear(ByteColour colour) override;
    void SetClip(const Area& area) override;
    void Draw(int texture, Blend blend, const std::vector<Vertex>& vertices,
              const std::vector<int>& indices) override;
    void Show() override;
    Pixels Read() override;

 private:
    struct Texture {
        int width, height;
        std::unique_ptr<uint32_t[]> texels;  // colours multiplied by their opacity
    };
    struct Patch {
        Texture* texture;
        int x, y;
        Pixels separated;
    };
    struct Command {
        const Texture* texture;
        Blend blend;
        Area clip;
        std::vector<Vertex> vertices;
        std::vector<int> indices;
    };
    struct Picture {
        std::vector<Patch> patches;  // of textures, before anything is drawn
        std::optional<uint32_t> background;
        std::vector<Command> commands;  // keeps its memory: the first `count` count
        size_t count = 0;
    };
    struct Slope;

    void ShowDrawn() const;
    void TakeNoted();
    void DrawPicture();
    void FillTextures(int part) const;
    void DrawStrip(int top, int bottom);
    void DrawCommand(const Command& command, const Area& area);
    void DrawShape(const Texture& texture, Blend blend, const Vertex* const* corners, int count,
                   const Area& area);
    void DrawSpan(const Texture& texture, Blend blend, uint32_t* to, int count, const Slope& slope, float x,
                  float y) const;

    int width, height;
    SDL_Window* window;
    std::vector<uint32_t> pixels;  // opacity, red, green, blue from the highest byte down
    std::deque<Texture> textures;  // stay where they are
    Area clip;
    Picture noted, drawn;
    const int strips;
    Crew crew{strips - 1};
    std::atomic<bool> isDrawing = false;
    std::jthread artist;  // ends before the rest
};

}  // namespace lamp
