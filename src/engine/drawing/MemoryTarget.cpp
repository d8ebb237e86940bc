/*
 * Draws textured triangles into memory with the processor and copies the result into a window.
 * Update, Clear, SetClip and Draw change no pixels yet: they keep notes. Show waits until the
 * artist thread has finished the picture before, shows it, exchanges the lists noted and drawn and
 * lets the artist go on, so a picture is seen one Show after it was noted. Read draws the noted
 * picture at once, without the artist. Pixels and texels are 32 bits with opacity on top, and
 * texel colours are already multiplied by their opacity, which the mixing relies on.
 */
#include "engine/drawing/MemoryTarget.h"

#include <SDL.h>

#include <cstring>
#include <thread>
#include <utility>

namespace lamp {

namespace {

// All four parts of a pixel in one number, with room to multiply: blue, red, green, opacity.
using Wide = uint64_t;
constexpr Wide wideMask = 0x00FF00FF00FF00FF;

// Spreads the four bytes 16 bits apart: 0x80402010 becomes 0x0080002000400010. The empty byte
// above each takes what a product or sum carries over.
Wide Widen(uint32_t pixel) {
    return (pixel | Wide(pixel) << 24) & wideMask;
}
uint32_t Narrow(Wide wide) {
    return static_cast<uint32_t>(wide | wide >> 24);
}
// The two weights add up to 256, so a part reaches 255 * 256 = 65280 at most and does not spill
// into the next.
Wide Between(Wide a, Wide b, uint32_t part) {  // of 256
    return (a * (256 - part) + b * part) >> 8 & wideMask;
}
Wide Part(Wide a, uint32_t part) {
    return a * part >> 8 & wideMask;
}
uint32_t OpacityOf(uint32_t pixel) {
    return pixel >> 24;
}
// Stretches 0 to 255 over 0 to 256, so that 255 leaves a value as it is when multiplied and
// shifted by 8; 127 stays 127, 128 becomes 129.
uint32_t Of256(uint32_t byte) {
    return byte + (byte >> 7);
}

// The plain sum cannot overflow as long as no colour of source exceeds its opacity: 128 over a
// full 255 gives 128 + (255 * 127 >> 8) = 254.
uint32_t Over(uint32_t below, uint32_t source) {
    return source + Narrow(Part(Widen(below), 256 - Of256(OpacityOf(source))));
}
uint32_t Added(uint32_t below, uint32_t source) {
    const Wide sum = Widen(below) + Widen(source);
    // The ninth bit of a sum marks an overflow; times 255 it fills that byte. 200 + 100 = 300
    // leaves 44 and the bit, and 44 | 255 is 255.
    const Wide over = sum >> 8 & 0x0001000100010001;
    return Narrow((sum | over * 255) & wideMask) | 0xFF000000;
}

struct Factors {
    uint32_t a, r, g, b;  // of 256
};
inline uint32_t Times(uint32_t pixel, const Factors& by) {
    return (pixel >> 24) * by.a >> 8 << 24 | (pixel >> 16 & 255) * by.r >> 8 << 16 |
           (pixel >> 8 & 255) * by.g >> 8 << 8 | (pixel & 255) * by.b >> 8;
}

// The vertex colour is not multiplied by its opacity yet, while texels are, so it is done here:
// white at 128 gives 129 for all four.
Factors FactorsOf(DrawTarget::ByteColour colour) {
    const uint32_t a = Of256(colour.a);
    return {a, Of256(colour.r) * a >> 8, Of256(colour.g) * a >> 8, Of256(colour.b) * a >> 8};
}

// Four texels at a time: blocks of a fixed size are what the compiler turns into single steps.
constexpr size_t block = 4;
using Bytes = std::array<uint8_t, block * 4>;

// Works in blocks, so the length of mixed has to be a multiple of four and both rows must be
// readable that far.
void MixRows(const uint32_t* upper, const uint32_t* lower, uint32_t part, std::vector<uint32_t>& mixed) {
    const auto ofUpper = static_cast<uint16_t>(256 - part), ofLower = static_cast<uint16_t>(part);
    for (size_t i = 0; i < mixed.size(); i += block) {
        Bytes a, b;
        std::memcpy(a.data(), upper + i, sizeof(Bytes));
        std::memcpy(b.data(), lower + i, sizeof(Bytes));
        for (size_t k = 0; k < a.size(); ++k)
            a[k] = static_cast<uint8_t>(static_cast<uint16_t>(a[k] * ofUpper + b[k] * ofLower) >> 8);
        std::memcpy(&mixed[i], a.data(), sizeof(Bytes));
    }
}

void DrawPlain(uint32_t* to, int count, uint32_t colour) {
    if (OpacityOf(colour) == 255) {
        std::fill_n(to, count, colour);
        return;
    }
    const auto left = static_cast<uint16_t>(256 - Of256(OpacityOf(colour)));
    std::array<uint32_t, block> colours;
    colours.fill(colour);
    Bytes added, below;
    std::memcpy(added.data(), colours.data(), sizeof(Bytes));
    int i = 0;
    for (; i + static_cast<int>(block) <= count; i += block) {
        std::memcpy(below.data(), to + i, sizeof(Bytes));
        for (size_t k = 0; k < below.size(); ++k)
            below[k] = static_cast<uint8_t>(added[k] + (static_cast<uint16_t>(below[k] * left) >> 8));
        std::memcpy(to + i, below.data(), sizeof(Bytes));
    }
    for (; i < count; ++i) to[i] = colour + Narrow(Part(Widen(to[i]), left));
}

}  // namespace

// How texture place and colour change over a flat shape.
struct MemoryTarget::Slope {
    struct Plane {
        float start = 0, perX = 0, perY = 0;
        float At(float x, float y) const { return start + perX * x + perY * y; }
    };
    Plane u, v;  // in texels
    // Opacity, red, green, blue, the order in which DrawSpan reads them; unused while isFlat.
    std::array<Plane, 4> colour;
    ByteColour flat;
    bool isFlat = true;
};

constexpr unsigned mostStrips = 8;

MemoryTarget::MemoryTarget(int width, int height, SDL_Window* window)
    : width(width),
      height(height),
      window(window),
      pixels(size_t(width) * height),
      clip{0, 0, width, height},
      strips(static_cast<int>(std::clamp(std::thread::hardware_concurrency(), 1u, mostStrips))) {
    // Without a window no artist is started, and a picture comes about through Read.
    if (!window) return;
    ShowDrawn();  // dark; the first time takes longer than a frame may
    artist = std::jthread([this](const std::stop_token& ends) {
        // Sleeps until isDrawing becomes true. The flag goes back to false when the picture is
        // finished, which wakes whoever waits to touch the pixels or lists.
        for (isDrawing.wait(false); !ends.stop_requested(); isDrawing.wait(false)) {
            DrawPicture();
            isDrawing = false;
            isDrawing.notify_all();
        }
    });
}

MemoryTarget::~MemoryTarget() {
    isDrawing.wait(true);
    // Asked to stop before it is woken, the artist leaves its loop instead of drawing another
    // picture.
    artist.request_stop();
    isDrawing = true;
    isDrawing.notify_all();
}

// Not cleared, which would hold the frame: nothing is taken from where no drawing was put.
int MemoryTarget::MakeTexture(int textureWidth, int textureHeight) {
    // MixRows may read up to three texels more than it needs; the extra block makes room for that
    // at the end.
    const size_t texels = size_t(textureWidth) * textureHeight + block;
    textures.push_back({textureWidth, textureHeight, std::make_unique_for_overwrite<uint32_t[]>(texels)});
    return static_cast<int>(textures.size()) - 1;
}

void MemoryTarget::Update(int texture, int x, int y, Pixels separated) {
    // Patches and commands keep the texture's address, so textures has to be a container whose
    // entries stay in place when it grows.
    noted.patches.push_back({&textures[texture], x, y, std::move(separated)});
}

void MemoryTarget::Clear(ByteColour colour) {
    // What was noted earlier would be painted over, so it is dropped; the patches stay, since
    // later drawing needs their texels.
    noted.count = 0;
    noted.background = 255u << 24 | colour.r << 16 | colour.g << 8 | colour.b;
    clip = {0, 0, width, height};
}

void MemoryTarget::SetClip(const Area& area) {
    clip = {std::max(area.left, 0), std::max(area.top, 0), std::min(area.right, width),
            std::min(area.bottom, height)};
}

void MemoryTarget::DropTexture(int texture) {
    // The artist may still be reading these texels. The entry itself stays, so the other numbers
    // go on holding.
    isDrawing.wait(true);
    Texture& dropped = textures[texture];
    std::erase_if(noted.patches, [&](const Patch& patch) { return patch.texture == &dropped; });
    dropped.texels.reset();
}

void MemoryTarget::DropTextures() {
    isDrawing.wait(true);
    noted.patches.clear();
    noted.count = 0;
    textures.clear();
}

void MemoryTarget::Draw(int texture, Blend blend, const std::vector<Vertex>& vertices,
                        const std::vector<int>& indices) {
    // Commands beyond count are leftovers whose vectors are used again, which saves asking for
    // memory in each picture.
    if (noted.count == noted.commands.size()) noted.commands.emplace_back();
    Command& command = noted.commands[noted.count++];
    command.texture = &textures[texture];
    command.blend = blend;
    command.clip = clip;
    command.vertices.assign(vertices.begin(), vertices.end());
    command.indices.assign(indices.begin(), indices.end());
}

void MemoryTarget::TakeNoted() {
    isDrawing.wait(true);
    // The new noted is the old drawn and has to be emptied. With no background set, the next
    // picture is drawn on top of the one before.
    std::swap(drawn, noted);
    noted.patches.clear();
    noted.background.reset();
    noted.count = 0;
}

void MemoryTarget::DrawPicture() {
    // Textures come first and have to be finished, as strips read them. Strips share no row, so
    // they can write without a lock: 1080 rows in 8 strips are 135 each.
    if (!drawn.patches.empty()) crew.Share(strips, [this](int part) { FillTextures(part); });
    crew.Share(strips, [this](int i) { DrawStrip(height * i / strips, height * (i + 1) / strips); });
}

void MemoryTarget::FillTextures(int part) const {
    for (const Patch& patch : drawn.patches) {
        const Pixels& from = patch.separated;
        const int last = from.Height() * (part + 1) / strips;
        for (int row = from.Height() * part / strips; row < last; ++row) {
            uint32_t* to = &patch.texture->texels[size_t(patch.y + row) * patch.texture->width + patch.x];
            for (int column = 0; column < from.Width(); ++column) {
                const uint8_t* p = from.At(column, row);
                const uint32_t plain = 255u << 24 | p[0] << 16 | p[1] << 8 | p[2];
                // Here the colours are multiplied by their opacity. A texel without opacity
                // becomes 0 as a whole, which DrawSpan takes as nothing to draw.
                to[column] = Narrow(Part(Widen(plain), Of256(p[3])));
            }
        }
    }
}

void MemoryTarget::DrawStrip(int top, int bottom) {
    if (drawn.background)
        std::fill(pixels.begin() + ptrdiff_t(top) * width, pixels.begin() + ptrdiff_t(bottom) * width,
                  *drawn.background);
    for (size_t i = 0; i < drawn.count; ++i) {
        Area area = drawn.commands[i].clip;
        area.top = std::max(area.top, top);
        area.bottom = std::min(area.bottom, bottom);
        if (area.top < area.bottom) DrawCommand(drawn.commands[i], area);
    }
}

void MemoryTarget::DrawCommand(const Command& command, const Area& area) {
    const Texture& from = *command.texture;
    const Blend blend = command.blend;
    const auto& vertices = command.vertices;
    const auto& indices = command.indices;
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        const Vertex* corners[4] = {&vertices[indices[i]], &vertices[indices[i + 1]],
                                    &vertices[indices[i + 2]]};
        // Two triangles that share a side and a colour are drawn in one go.
        if (i + 5 < indices.size() && indices[i + 3] == indices[i + 1] && indices[i + 5] == indices[i + 2]) {
            // With indices 0 1 2, 1 3 2 the corners become 0, 1, 3, 2, once round the shape.
            // DrawShape takes the texture place from corners 0, 1 and 2, so the fourth has to fit
            // their plane, as in a rectangle.
            const Vertex* fourth = &vertices[indices[i + 4]];
            if (corners[0]->colour == corners[1]->colour && corners[0]->colour == corners[2]->colour &&
                corners[0]->colour == fourth->colour) {
                corners[3] = std::exchange(corners[2], fourth);
                DrawShape(from, blend, corners, 4, area);
                i += 3;
                continue;
            }
        }
        DrawShape(from, blend, corners, 3, area);
    }
}

void MemoryTarget::DrawShape(const Texture& texture, Blend blend, const Vertex* const* corners, int count,
                             const Area& within) {
    const Vertex &a = *corners[0], &b = *corners[1], &c = *corners[count - 1];
    const Vector2 toB = b.place - a.place, toC = c.place - a.place;
    // Twice the area, negative when the corners run the other way; the sign cancels out in the
    // planes below. Without an area there is nothing to draw and nothing to divide by.
    const float area = toB.x * toC.y - toB.y * toC.x;
    if (std::abs(area) < 1e-6f) return;
    // Finds the plane through three values. With B 10 to the right, C 10 below and values 0, 20,
    // 0, area is 100, perX = 20 * 10 / 100 = 2 and perY = 0.
    const auto plane = [&](float atA, float atB, float atC) {
        const float alongB = atB - atA, alongC = atC - atA;
        Slope::Plane made{0, (alongB * toC.y - alongC * toB.y) / area,
                          (alongC * toB.x - alongB * toC.x) / area};
        made.start = atA - made.perX * a.place.x - made.perY * a.place.y;
        return made;
    };
    const float w = static_cast<float>(texture.width), h = static_cast<float>(texture.height);
    Slope slope;
    slope.u = plane(a.texel.x * w, b.texel.x * w, c.texel.x * w);
    slope.v = plane(a.texel.y * h, b.texel.y * h, c.texel.y * h);
    slope.flat = a.colour;
    slope.isFlat = a.colour == b.colour && a.colour == c.colour;
    if (!slope.isFlat)
        slope.colour = {plane(a.colour.a, b.colour.a, c.colour.a), plane(a.colour.r, b.colour.r, c.colour.r),
                        plane(a.colour.g, b.colour.g, c.colour.g), plane(a.colour.b, b.colour.b, c.colour.b)};

    float top = a.place.y, bottom = top;
    for (int i = 1; i < count; ++i) {
        top = std::min(top, corners[i]->place.y);
        bottom = std::max(bottom, corners[i]->place.y);
    }
    // A pixel belongs to the shape that holds its middle.
    const auto firstPixel = [](float edge) { return static_cast<int>(std::ceil(edge - 0.5f)); };
    // last is not drawn itself: a shape from 10.5 to 12.5 has rows 10 and 11, and one that begins
    // at 12.5 goes on with row 12. The limits of a million keep the conversion to int in range.
    const int last = std::min(within.bottom, firstPixel(std::min(bottom, 1e6f)));
    for (int y = std::max(within.top, firstPixel(std::max(top, -1e6f))); y < last; ++y) {
        const float middle = static_cast<float>(y) + 0.5f;
        float left = 1e6f, right = -1e6f;
        for (int i = 0; i < count; ++i) {
            const Vector2 *from = &corners[i]->place, *to = &corners[(i + 1) % count]->place;
            if (from->y > to->y) std::swap(from, to);  // the same sums for both shapes beside an edge
            // The lower end does not count, so a level edge is passed over, the division below
            // cannot be by zero, and a corner between two edges is met once.
            if (middle < from->y || middle >= to->y) continue;
            const float x = from->x + (to->x - from->x) * (middle - from->y) / (to->y - from->y);
            left = std::min(left, x);
            right = std::max(right, x);
        }
        const int begin = std::max(within.left, firstPixel(left)),
                  end = std::min(within.right, firstPixel(right));
        if (begin < end)
            DrawSpan(texture, blend, &pixels[size_t(y) * width + begin], end - begin, slope,
                     static_cast<float>(begin) + 0.5f, middle);
    }
}

void MemoryTarget::DrawSpan(const Texture& texture, Blend blend, uint32_t* to, int count, const Slope& slope,
                            float x, float y) const {
    // Places are whole numbers with 16 bits of fraction: texel place 10.75 less 0.5 is 10.25, that
    // is texel 10 and, as u >> 8 & 255, 64 of 256 towards texel 11.
    constexpr float one = 65536;
    // Texture places count from the middle of a texel.
    auto u = static_cast<int64_t>(std::floor((slope.u.At(x, y) - 0.5f) * one + 0.5f));
    auto v = static_cast<int64_t>(std::floor((slope.v.At(x, y) - 0.5f) * one + 0.5f));
    const auto stepU = static_cast<int64_t>(std::lround(slope.u.perX * one));
    const auto stepV = static_cast<int64_t>(std::lround(slope.v.perX * one));
    const uint32_t* texels = texture.texels.get();
    const int across = texture.width;

    const auto put = [blend](uint32_t& below, uint32_t source) {
        if (blend == Blend::Add)
            below = Added(below, source);
        else if (OpacityOf(source) == 255)
            below = source;
        else
            below = Over(below, source);
    };
    // sample is called for each pixel, even where nothing is put, because the one for pixel on
    // pixel steps on with each call.
    const auto run = [&](auto sample, auto colour) {
        for (int i = 0; i < count; ++i, u += stepU, v += stepV)
            if (const uint32_t source = sample()) put(to[i], colour(i, source));
    };
    // Chooses the colouring once for the span: none for plain white, one factor when just the
    // opacity changes, four for a flat colour, and otherwise a colour worked out for each pixel.
    const auto shade = [&](auto sample) {
        if (slope.isFlat && slope.flat == ByteColour())
            return run(sample, [](int, uint32_t source) { return source; });
        if (slope.isFlat) {
            const Factors by = FactorsOf(slope.flat);
            if (by.r == by.a && by.g == by.a && by.b == by.a)
                return run(sample, [&by](int, uint32_t source) { return Narrow(Part(Widen(source), by.a)); });
            return run(sample, [&by](int, uint32_t source) { return Times(source, by); });
        }
        run(sample, [&](int i, uint32_t source) {
            std::array<uint32_t, 4> parts;
            for (size_t part = 0; part < 4; ++part)
                parts[part] = Of256(static_cast<uint32_t>(
                    std::clamp(slope.colour[part].At(x + static_cast<float>(i), y), 0.f, 255.f)));
            const uint32_t a = parts[0];
            return Times(source, {a, parts[1] * a >> 8, parts[2] * a >> 8, parts[3] * a >> 8});
        });
    };

    constexpr int64_t nearlyWhole = 650;  // a hundredth of a texel
    const auto isWhole = [](int64_t place) { return ((place + nearlyWhole) & 65535) <= 2 * nearlyWhole; };
    // The drift is judged over the whole span: with 100 pixels stepU may be off by 6, as 600 is
    // below 650.
    const bool isPixelOnPixel = std::abs(stepU - 65536) * count < nearlyWhole &&
                                std::abs(stepV) * count < nearlyWhole && isWhole(u) && isWhole(v);
    if (stepU == 0 && stepV == 0) {
        const uint32_t texel = texels[(v >> 16) * across + (u >> 16)];
        if (!slope.isFlat || blend == Blend::Add) return shade([texel] { return texel; });
        return DrawPlain(to, count, Times(texel, FactorsOf(slope.flat)));
    }
    if (isPixelOnPixel) {
        const uint32_t* at = &texels[((v + 32768) >> 16) * across + ((u + 32768) >> 16)];
        return shade([at]() mutable { return *at++; });
    }
    // Level and not shrunk, so the span stays between the same two rows; they are mixed once here,
    // and each pixel then mixes just left and right.
    if (stepV == 0 && stepU > 0 && stepU <= 65536) {
        // Strips may be drawn at the same time, so each thread has its own row and keeps its
        // memory.
        thread_local std::vector<uint32_t> row;
        const uint32_t* first = &texels[(v >> 16) * across + (u >> 16)];
        // Reaches one texel past the last place, for mixing: u = 0.5 with steps of 0.5 and 4
        // pixels ends at 2.0, so texels 0 to 3 are needed, which makes 4.
        const auto length = static_cast<size_t>(((u + stepU * (count - 1)) >> 16) + 2 - (u >> 16));
        row.resize((length + block - 1) / block * block);
        MixRows(first, first + across, static_cast<uint32_t>(v >> 8 & 255), row);
        // Sky, ground and the middle of a panel mostly have one colour all along.
        if (slope.isFlat && blend == Blend::Over &&
            std::equal(row.begin() + 1, row.begin() + length, row.begin()))
            return DrawPlain(to, count, Times(row[0], FactorsOf(slope.flat)));
        u &= 65535;
        return shade([&] {
            const uint32_t *at = &row[u >> 16], left = at[0], right = at[1];
            return left | right ? Narrow(Between(Widen(left), Widen(right), u >> 8 & 255)) : 0u;
        });
    }
    // The remaining cases, such as turned, mirrored or shrunk textures, mix four texels for each
    // pixel, across and then down.
    shade([&] {
        const uint32_t* at = &texels[(v >> 16) * across + (u >> 16)];
        const uint32_t upperLeft = at[0], upperRight = at[1], lowerLeft = at[across],
                       lowerRight = at[across + 1];
        if (!(upperLeft | upperRight | lowerLeft | lowerRight)) return 0u;
        const auto partU = static_cast<uint32_t>(u >> 8 & 255), partV = static_cast<uint32_t>(v >> 8 & 255);
        return Narrow(Between(Between(Widen(upperLeft), Widen(upperRight), partU),
                              Between(Widen(lowerLeft), Widen(lowerRight), partU), partV));
    });
}

void MemoryTarget::Show() {
    // The pixels have to be shown before the artist is woken, which draws into the same memory.
    isDrawing.wait(true);
    ShowDrawn();
    TakeNoted();
    isDrawing = true;
    isDrawing.notify_all();
}

void MemoryTarget::ShowDrawn() const {
    // Asked for at each call, since SDL drops the surface when the window changes its size; the
    // smaller of both sizes is copied.
    SDL_Surface* shown = SDL_GetWindowSurface(window);
    if (!shown) return;
    SDL_ConvertPixels(std::min(width, shown->w), std::min(height, shown->h), SDL_PIXELFORMAT_ARGB8888,
                      pixels.data(), width * 4, shown->format->format, shown->pixels, shown->pitch);
    SDL_UpdateWindowSurface(window);
}

Pixels MemoryTarget::Read() {
    // Waits for the artist first, then uses up what was noted; the next Show puts this picture on
    // the window.
    TakeNoted();
    DrawPicture();
    Pixels read(width, height);
    SDL_ConvertPixels(width, height, SDL_PIXELFORMAT_ARGB8888, pixels.data(), width * 4,
                      SDL_PIXELFORMAT_RGBA32, read.At(0, 0), width * 4);
    return read;
}

}  // namespace lamp
