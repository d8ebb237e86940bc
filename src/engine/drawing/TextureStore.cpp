/*
 * Packs framed drawings into textures of a DrawTarget and tells where each one ended up. Add picks
 * a place, on a shelf of the one open shared texture or in a new texture, and Put uploads the
 * pixels and works out the Stamp. Show and BeginFrame record when a texture was last used, which
 * DropUnseen goes by to free memory. Texture numbers from the target serve as indices into
 * `textures`, so dropped entries stay in the list.
 */
#include "engine/drawing/TextureStore.h"

#include <utility>

namespace lamp {

// A larger one would hardly ever be out of sight as a whole.
constexpr int sharedSide = 1024, largestShared = 512;

// The outer pixels are repeated once around: a row of 3 is read as 0, 0, 1, 2, 2. The drawing
// needs at least one pixel each way, or clamp has no valid range.
Pixels Framed(const Pixels& drawing) {
    const int width = drawing.Width(), height = drawing.Height();
    Pixels framed(width + 2, height + 2);
    for (int y = 0; y < height + 2; ++y)
        for (int x = 0; x < width + 2; ++x)
            std::copy_n(drawing.At(std::clamp(x - 1, 0, width - 1), std::clamp(y - 1, 0, height - 1)), 4,
                        framed.At(x, y));
    return framed;
}

// Stamps handed out before are void afterwards, since the numbering of textures begins anew.
void TextureStore::Use(DrawTarget* other) {
    if (target) target->DropTextures();
    shelves.clear();
    open = -1;
    textures.clear();
    bytes = 0;
    target = other;
}

int TextureStore::Make(int width, int height) {
    // Counts as shown in this frame, so DropUnseen can't take it before it has been drawn.
    textures.push_back({size_t(width) * height * 4, frame});
    bytes += textures.back().bytes;
    return target->MakeTexture(width, height);
}

void TextureStore::DropUnseen(size_t most) {
    while (bytes > most) {
        const auto longest = std::ranges::min_element(textures, {}, &Texture::shownIn);
        // Everything left was shown in this frame or is dropped already, so the total may stay
        // above `most`.
        if (longest->shownIn >= frame) return;
        const int texture = static_cast<int>(longest - textures.begin());
        // The shelves describe the open texture; kept, they would send new drawings into a dropped
        // one.
        if (texture == open) {
            open = -1;
            shelves.clear();
        }
        bytes -= longest->bytes;
        *longest = {0, INT64_MAX};
        target->DropTexture(texture);
    }
}

Stamp TextureStore::Add(Pixels framed) {
    const int width = framed.Width(), height = framed.Height();
    if (std::max(width, height) > largestShared)
        return Put(Make(width, height), {float(width), float(height)}, std::move(framed), 0, 0);
    constexpr Vector2 shared{sharedSide, sharedSide};
    for (Shelf& shelf : shelves) {
        // A shelf takes only what fills two thirds of its height, to waste little: one of 30 takes
        // heights from 20 to 30.
        const bool fits = height <= shelf.height && height * 3 >= shelf.height * 2;
        if (fits && shelf.used + width <= sharedSide)
            return Put(open, shared, std::move(framed), std::exchange(shelf.used, shelf.used + width),
                       shelf.y);
    }
    int y = shelves.empty() ? 0 : shelves.back().y + shelves.back().height;
    // Only one shared texture is open at a time; the one before gets no more drawings, whatever
    // room it has.
    if (open < 0 || y + height > sharedSide) {
        shelves.clear();
        open = Make(sharedSide, sharedSide);
        y = 0;
    }
    shelves.push_back({y, height, width});
    return Put(open, shared, std::move(framed), 0, y);
}

// x and y are the corner of the frame; the stamp leaves the frame out. A framed width of 34 at x =
// 100 gives a width of 32 from 101 to 133. The size is read first because the pixels are moved
// away.
Stamp TextureStore::Put(int texture, Vector2 size, Pixels framed, int x, int y) {
    const int width = framed.Width() - 2, height = framed.Height() - 2;
    target->Update(texture, x, y, std::move(framed));
    const float left = static_cast<float>(x + 1), top = static_cast<float>(y + 1);
    return {texture,
            width,
            height,
            {left / size.x, top / size.y},
            {(left + static_cast<float>(width)) / size.x, (top + static_cast<float>(height)) / size.y}};
}

}  // namespace lamp
