#pragma once
#include <array>
#include <chrono>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/drawing/DrawingRoom.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/TextLayout.h"
#include "engine/drawing/TextureStore.h"

namespace lamp {

struct Paint {
    Colour colour;            // multiplies
    Colour tint{0, 0, 0, 1};  // what black becomes
    bool isLight = false;     // added to what is behind
};

struct PictureFill {
    enum class Kind { Horizontal, Vertical };
    float amount = 1;
    Kind kind = Kind::Horizontal;
    bool fromEnd = false;
};

struct TextPaint {
    Colour colour;
    std::optional<std::array<Colour, 4>> gradient;  // lower left, lower right, upper left, upper right
    std::optional<Colour> outline;
    bool bold = false;
};

// Draws everything that is seen, in a window or into memory. Places are in pixels from the lower left, y up;
// a Transform2D leads there. Pictures and letters are drawn when they are first needed and kept in textures.
// Texts are always whole. In a window no frame waits for pictures that take long: one of another size stands
// in until it is there, and of many little ones at once some are seen a moment later.
class Painter {
 public:
    ~Painter();

    void Open(SDL_Window& window);
    void OpenInMemory(int width, int height);
    void Resized(SDL_Window& window);
    void Close();
    void MachineWoke();
    int Width() const { return target->Width(); }
    int Height() const { return target->Height(); }
    bool IsOpen() const { return target != nullptr; }

    void Begin(Colour background);
    void End();  // shows it, in a window
    Pixels Read();

    // Nothing is drawn outside, until Unclip.
    void Clip(const Bounds& pixels);
    void Unclip();

    // In units of the world, about its pivot.
    void DrawSprite(const Picture& picture, const Transform2D& toScreen, const Paint& paint);
    // In a rectangle; edges of a sliced picture keep their width. No picture: the plain colour.
    void DrawImage(const Picture* picture, const Transform2D& toScreen, const Bounds& area,
                   const Paint& paint, const PictureFill& fill = {});
    // From the lower left of the rectangle that the text was laid out in.
    void DrawText(const TextLayout& text, const Transform2D& toScreen, const TextPaint& paint);

    // Whether it can be drawn in this frame, for what is shown whole or not at all. Else it is on its way.
    bool HasSprite(const Picture& picture, const Transform2D& toScreen);
    uint16_t Edition() const { return edition; }  // from 1; in another one pictures may have gone

    bool isUnhurried = false;                 // the next frame may wait for pictures
    bool IsWhole() const { return isWhole; }  // nothing was missing in the last frame

 private:
    struct Letter {
        Stamp stamp;
        int left = 0, top = 0;
    };
    struct Quad {
        Bounds area;
        Vector2 low, high;  // in the texture: of the area's upper left and lower right
    };

    using ByteColour = DrawTarget::ByteColour;
    void Forget();
    void MakeRoom();
    void FollowSize();
    static float NeededScale(const Picture& picture, const Transform2D& toScreen, Vector2 size);
    float DrawnScale(const Picture& picture, float needed) const;
    const Stamp& StampOf(const Picture& picture, float scale, bool inverted);
    const Stamp& StandIn(uint64_t key);
    bool HasSpentEnough() const;
    static bool IsLarge(const Picture& picture, float scale);
    Stamp SmallStampOf(const Picture& picture, float scale, bool inverted);
    void TakeDrawings();
    const Letter& LetterOf(char32_t c, bool bold, int size, int outline);
    enum class Fit { WholePixels, Anywhere };  // moving things glide better without
    void DrawPicture(const Picture& picture, const Transform2D& toScreen, const Bounds& area,
                     const Paint& paint, const PictureFill& fill, Fit fit);
    void Put(const Stamp& stamp, const Picture& picture, const Transform2D& toScreen, const Bounds& area,
             Colour colour, const PictureFill& fill, Fit fit);
    void PutLetters(const TextLayout& text, const Transform2D& toScreen, const TextPaint& paint,
                    float outlineOfSize);
    void Add(const Transform2D& toScreen, const Quad& quad, const std::array<ByteColour, 4>& corners);
    void Use(int texture, DrawTarget::Blend blend);
    void Flush();
    DrawTarget::Vertex Vertex(Vector2 place, ByteColour colour, Vector2 texel) const;

    std::unique_ptr<DrawTarget> target;
    float height = 0;
    float canvasScale = 0, lastScale = 0;  // of a screen of 1920 x 1080
    int framesAtScale = 0;

    TextureStore store;
    Stamp plain;  // white, for plain colours among pictures
    std::unordered_map<uint64_t, Stamp> stamps;
    std::unique_ptr<DrawingRoom> room;      // in a window
    std::chrono::duration<double> spent{};  // on pictures and letters, in this frame
    bool isWhole = true;
    uint16_t edition = 0;
    std::unordered_map<uint64_t, Letter> letters;
    int fontVersion = 0;

    std::vector<DrawTarget::Vertex> vertices;
    std::vector<int> indices;
    int texture = -1;
    DrawTarget::Blend blend = DrawTarget::Blend::Over;
};

}  // namespace lamp
