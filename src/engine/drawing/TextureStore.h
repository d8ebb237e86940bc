#pragma once
#include <vector>

#include "engine/drawing/DrawTarget.h"

namespace lamp {

// A drawing inside a texture.
struct Stamp {
    int texture = -1;
    int width = 0, height = 0;  // in its pixels
    Vector2 low, high;          // upper left and lower right corner, 0 to 1
};

// Smooth drawing looks half a pixel over the edge: there the edge goes on.
Pixels Framed(const Pixels& drawing);

// Lays small drawings side by side in shared textures, so that a screen needs few calls; a large one gets a
// texture of its own.
class TextureStore {
 public:
    void Use(DrawTarget* other);  // forgets what the one before had

    Stamp Add(Pixels framed);
    size_t Bytes() const { return bytes; }

    void BeginFrame() { ++frame; }
    void Show(int texture) { textures[texture].shownIn = frame; }
    // Until no more than that is left, the longest unseen first. What the last frame showed stays.
    void DropUnseen(size_t most);
    bool HasDropped(const Stamp& stamp) const {
        return stamp.texture >= 0 && textures[stamp.texture].bytes == 0;
    }

 private:
    struct Shelf {
        int y, height, used;
    };
    struct Texture {
        size_t bytes;  // none when it was dropped
        int64_t shownIn;
    };

    int Make(int width, int height);
    Stamp Put(int texture, Vector2 size, Pixels framed, int x, int y);

    DrawTarget* target = nullptr;
    int open = -1;  // where the next small ones go
    std::vector<Shelf> shelves;
    std::vector<Texture> textures;
    size_t bytes = 0;
    int64_t frame = 0;
};

}  // namespace lamp
