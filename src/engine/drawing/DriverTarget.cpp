/*
 * Draws through SDL's renderer, and decides whether that is worth using on this machine.
 * MakeDriverTarget gives null when no device of a card is found, when no renderer can be made or
 * when the card turns out to be imitated, so the caller needs another target for those cases.
 * Otherwise the calls go on to SDL, where drawing gathers in the back buffer until Show.
 */
#include <SDL.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/drawing/DrawTarget.h"

namespace lamp {

namespace {

class DriverTarget final : public DrawTarget {
 public:
    explicit DriverTarget(SDL_Renderer* made) : renderer(made, &SDL_DestroyRenderer) {}

    int Width() const override { return OutputSize().x; }
    int Height() const override { return OutputSize().y; }

    int MakeTexture(int width, int height) override {
        textures.emplace_back(SDL_CreateTexture(renderer.get(), SDL_PIXELFORMAT_RGBA32,
                                                SDL_TEXTUREACCESS_STATIC, width, height),
                              &SDL_DestroyTexture);
        // The entry stays even when it is null, so that numbers keep matching places in the list.
        SDL_Texture* made = textures.back().get();
        if (!made) log.Error(std::string("no texture: ") + SDL_GetError());
        SDL_SetTextureScaleMode(made, SDL_ScaleModeLinear);
        // SDL leaves the content of a new texture undefined, and smooth scaling could blend it
        // into the edges of what is put in later.
        const std::vector<uint8_t> clear(size_t(width) * height * 4);
        SDL_UpdateTexture(made, nullptr, clear.data(), width * 4);
        return static_cast<int>(textures.size()) - 1;
    }
    void Update(int texture, int x, int y, Pixels separated) override {
        const SDL_Rect place{x, y, separated.Width(), separated.Height()};
        SDL_UpdateTexture(textures[texture].get(), &place, separated.At(0, 0), separated.Width() * 4);
    }
    // Empties the place without taking it out, which would shift the numbers behind it.
    void DropTexture(int texture) override { textures[texture].reset(); }
    void DropTextures() override { textures.clear(); }

    void Clear(ByteColour colour) override {
        // The clip of the last picture would otherwise go on cutting this one until SetClip is
        // called.
        SDL_RenderSetClipRect(renderer.get(), nullptr);
        SDL_SetRenderDrawColor(renderer.get(), colour.r, colour.g, colour.b, 255);
        SDL_RenderClear(renderer.get());
    }
    void SetClip(const Area& area) override {
        SDL_Rect rect{area.left, area.top, area.right - area.left, area.bottom - area.top};
        // An empty rectangle would switch clipping off: one beside the screen cuts everything.
        if (rect.w <= 0 || rect.h <= 0) rect = {-2, -2, 1, 1};
        SDL_RenderSetClipRect(renderer.get(), &rect);
    }
    void Draw(int texture, Blend blend, const std::vector<Vertex>& vertices,
              const std::vector<int>& indices) override {
        static_assert(sizeof(Vertex) == sizeof(SDL_Vertex) && sizeof(ByteColour) == sizeof(SDL_Color));
        // SDL reads place, colour and texel from the same memory with a stride of one Vertex: the
        // place takes the first two floats, the colour the four bytes of the third, the texel the
        // last two. A new or moved member of Vertex has to be followed here.
        const auto* first = reinterpret_cast<const float*>(vertices.data());
        const auto* colours = reinterpret_cast<const SDL_Color*>(first + 2);
        SDL_Texture* used = textures[texture].get();
        SDL_SetTextureBlendMode(used, blend == Blend::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
        SDL_RenderGeometryRaw(renderer.get(), used, first, sizeof(Vertex), colours, sizeof(Vertex), first + 3,
                              sizeof(Vertex), static_cast<int>(vertices.size()), indices.data(),
                              static_cast<int>(indices.size()), sizeof(int));
    }
    void Show() override { SDL_RenderPresent(renderer.get()); }
    // Takes the back buffer, so it has to come before Show, which leaves that buffer undefined.
    Pixels Read() override {
        Pixels read(Width(), Height());
        SDL_RenderReadPixels(renderer.get(), nullptr, SDL_PIXELFORMAT_RGBA32, read.At(0, 0),
                             read.Width() * 4);
        return read;
    }

 private:
    SDL_Point OutputSize() const {
        SDL_Point size{};
        SDL_GetRendererOutputSize(renderer.get(), &size.x, &size.y);
        return size;
    }
    // Declared before the textures so that it is destroyed after them: SDL_DestroyRenderer frees
    // its textures too, and they must not be freed twice.
    std::unique_ptr<SDL_Renderer, decltype(&SDL_DestroyRenderer)> renderer;
    std::vector<std::unique_ptr<SDL_Texture, decltype(&SDL_DestroyTexture)>> textures;
};

}  // namespace

// The driver that stands in for a missing card is large: loading it would only hold the first frame.
static bool HasCard() {
    const auto exists = [](const char* device) { return std::filesystem::exists(device); };
    return exists("/dev/dri") || exists("/dev/nvidia0") || exists("/dev/dxg");
}

// Some drivers only imitate a graphics card, more slowly than MemoryTarget draws.
static bool IsImitated() {
    constexpr unsigned nameOfCard = 0x1F01;
    using GetText = const char* (*)(unsigned);
    // The function comes from the current OpenGL context, so the renderer has to be made first;
    // without such a context the name stays empty and the card counts as real.
    const auto getText = reinterpret_cast<GetText>(SDL_GL_GetProcAddress("glGetString"));
    const char* card = SDL_GL_GetCurrentContext() && getText ? getText(nameOfCard) : nullptr;
    const std::string_view name = card ? card : "";
    return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos ||
           name.find("SwiftShader") != name.npos;
}

std::unique_ptr<DrawTarget> MakeDriverTarget(SDL_Window& window) {
    // What MemoryTarget shows needs no driver, except on Wayland.
    if (SDL_GetCurrentVideoDriver() != std::string_view("wayland"))
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    if (!HasCard()) return nullptr;
    // The game keeps its frame rate itself: two clocks would beat against each other.
    constexpr int flags = SDL_RENDERER_ACCELERATED;
    SDL_Renderer* renderer = SDL_CreateRenderer(&window, -1, flags);
    if (!renderer) return nullptr;
    auto made = std::make_unique<DriverTarget>(renderer);
    // Returning null destroys made and its renderer with it, which leaves the window free for
    // another way of drawing.
    return IsImitated() ? nullptr : std::move(made);
}

}  // namespace lamp
