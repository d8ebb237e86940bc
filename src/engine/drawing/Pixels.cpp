/*
 * Holds the arithmetic on drawings in memory: reading them from SVG, blurring, layering, resizing
 * and saving. FromSvg() multiplies colours by opacity on the way in, and the blurring, layering
 * and resizing steps count on that. Separated() divides it out again and has to come before
 * Save(), which writes the bytes as they are.
 */
#include "engine/drawing/Pixels.h"

#include <SDL_image.h>

#include "engine/base/Log.h"

namespace lamp {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Gives value * of255 / 255, rounded, without a division: 255 and 128 make 32768, then (32768 +
// 128) >> 8 = 128.
uint8_t Share(int value, int of255) {
    const int product = value * of255 + 128;
    return static_cast<uint8_t>((product + (product >> 8)) >> 8);
}

// One pass of a running mean over `count` pixels that stand `step` bytes apart.
void Smooth(uint8_t* line, int count, size_t step, int radius, std::vector<uint8_t>& before) {
    // The line is overwritten while later means still need its old values, so they are read from a
    // copy.
    before.resize(size_t(count) * 4);
    for (int i = 0; i < count; ++i) std::copy_n(line + i * step, 4, &before[size_t(i) * 4]);
    // The division by the window's width becomes a multiplication. One is added because the
    // quotient is cut off: for radius 1 it is 21846, and a sum of 765 gives 255 again, where 21845
    // would give 254.
    const int partOf64k = 65536 / (2 * radius + 1) + 1;
    int sum[4] = {};
    const auto add = [&](int at, int sign) {
        // Pixels beyond the ends count as clear, yet the divisor stays the same, so a drawing
        // fades towards its edges.
        if (at < 0 || at >= count) return;
        for (int c = 0; c < 4; ++c) sum[c] += sign * before[size_t(at) * 4 + c];
    };
    // The sum starts with the pixels ahead of the first one. Each step then adds the one that
    // enters, writes the mean and takes off the one that leaves.
    for (int i = 0; i < radius; ++i) add(i, 1);
    for (int i = 0; i < count; ++i) {
        add(i + radius, 1);
        for (int c = 0; c < 4; ++c) line[i * step + c] = static_cast<uint8_t>(sum[c] * partOf64k >> 16);
        add(i - radius, -1);
    }
}

}  // namespace

Pixels Pixels::FromSvg(const std::string& svg, int width, int height) {
    Pixels made(width, height);
    // The stream reads straight from the string's memory, and the loader leaves closing it to us.
    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> text(
        SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size())), &SDL_RWclose);
    const Surface drawn(IMG_LoadSizedSVG_RW(text.get(), width, height), &SDL_FreeSurface);
    if (!drawn) {
        log.Error(std::string("a drawing cannot be read: ") + IMG_GetError());
        return made;
    }
    // The surface may differ from the size asked for, so only what both share is copied and the
    // rest stays clear. Its rows may be padded, hence the pitch.
    for (int y = 0; y < std::min(height, drawn->h); ++y) {
        const auto* from = static_cast<const uint8_t*>(drawn->pixels) + size_t(y) * drawn->pitch;
        uint8_t* to = made.At(0, y);
        for (int x = 0; x < std::min(width, drawn->w); ++x, from += 4, to += 4) {
            for (int c = 0; c < 3; ++c) to[c] = Share(from[c], from[3]);
            to[3] = from[3];
        }
    }
    return made;
}

// Three running means come close to the bell curve.
void Pixels::Blur(float radius) {
    // A radius of 9 gives a reach of 5, so each mean spans 11 pixels. The reach is at least 1, so
    // even a radius of 0 softens a little.
    const int reach = std::max(1, static_cast<int>(std::lround(radius / 1.8f)));
    std::vector<uint8_t> line;
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < height; ++y) Smooth(At(0, y), width, 4, reach, line);
        for (int x = 0; x < width; ++x) Smooth(At(x, 0), height, size_t(width) * 4, reach, line);
    }
}

// The lower layer keeps the part that the upper one lets through: 100 at opacity 128 over 200
// gives 100 + 100 = 200. As no colour exceeds its opacity, the sum fits a byte.
void Pixels::Put(const Pixels& over, int x, int y) {
    for (int row = 0; row < over.height; ++row) {
        const uint8_t* from = over.At(0, row);
        uint8_t* to = At(x, y + row);
        for (int i = 0; i < over.width * 4; i += 4)
            for (int c = 0; c < 4; ++c)
                to[i + c] = static_cast<uint8_t>(from[i + c] + Share(to[i + c], 255 - from[i + 3]));
    }
}

void Pixels::PutInside(const Pixels& over) {
    for (size_t i = 0; i < bytes.size(); i += 4) {
        // The upper layer is cut by the opacity already there, and that opacity is left as it was,
        // so the outline does not change.
        const int left = 255 - over.bytes[i + 3], room = bytes[i + 3];
        for (int c = 0; c < 3; ++c)
            bytes[i + c] = static_cast<uint8_t>(Share(over.bytes[i + c], room) + Share(bytes[i + c], left));
    }
}

Pixels Pixels::Halved() const {
    // An odd last row or column is dropped: 5 pixels become 2.
    Pixels half(width / 2, height / 2);
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            const uint8_t *upper = At(2 * x, 2 * y), *lower = At(2 * x, 2 * y + 1);
            for (int c = 0; c < 4; ++c)
                half.At(x, y)[c] =
                    static_cast<uint8_t>((upper[c] + upper[c + 4] + lower[c] + lower[c + 4] + 2) / 4);
        }
    return half;
}

Pixels Pixels::Stretched(int toWidth, int toHeight) const {
    struct Step {  // between two pixels beside each other, in 256ths
        int first, second, part;
    };
    const auto steps = [](int from, int to) {
        std::vector<Step> all(static_cast<size_t>(to));
        for (int i = 0; i < to; ++i) {
            // Matches the middles of pixels, in 256ths. From 4 to 8, pixel 1 gets 64, a quarter of
            // the way from pixel 0 to 1; pixel 7 would get 832 and is held at 768, the last pixel.
            const int at = std::clamp((2 * i + 1) * from * 128 / to - 128, 0, (from - 1) * 256);
            all[static_cast<size_t>(i)] = {at / 256, std::min(at / 256 + 1, from - 1), at % 256};
        }
        return all;
    };
    const std::vector<Step> across = steps(width, toWidth), down = steps(height, toHeight);
    Pixels stretched(toWidth, toHeight);
    for (int y = 0; y < toHeight; ++y) {
        const Step& row = down[static_cast<size_t>(y)];
        const uint8_t *upper = At(0, row.first), *lower = At(0, row.second);
        uint8_t* to = stretched.At(0, y);
        for (const Step& column : across)
            for (int c = 0; c < 4; ++c) {
                const int a = column.first * 4 + c, b = column.second * 4 + c;
                // Each of the two mixes adds 8 bits, which the shift by 16 removes together, so
                // rounding down happens just once.
                const int high = upper[a] * (256 - column.part) + upper[b] * column.part;
                const int low = lower[a] * (256 - column.part) + lower[b] * column.part;
                *to++ = static_cast<uint8_t>((high * (256 - row.part) + low * row.part) >> 16);
            }
    }
    return stretched;
}

Pixels Pixels::Separated() const {
    Pixels plain = *this;
    // A colour of 64 at opacity 128 becomes 128 again. Clear pixels are passed over, as there is
    // nothing to divide by.
    for (size_t i = 0; i < bytes.size(); i += 4)
        if (const int opacity = bytes[i + 3])
            for (int c = 0; c < 3; ++c)
                plain.bytes[i + c] =
                    static_cast<uint8_t>(std::min(255, (bytes[i + c] * 255 + opacity / 2) / opacity));
    // Asks the original's opacity, not the copy's, so a borrowed colour is not handed on and
    // reaches one pixel far. Opacity stays 0, since three bytes are copied.
    const auto borrow = [&](int x, int y, int fromX, int fromY) {
        if (fromX < 0 || fromY < 0 || fromX >= width || fromY >= height || At(fromX, fromY)[3] == 0)
            return false;
        std::copy_n(plain.At(fromX, fromY), 3, plain.At(x, y));
        return true;
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (At(x, y)[3] == 0)
                borrow(x, y, x - 1, y) || borrow(x, y, x + 1, y) || borrow(x, y, x, y - 1) ||
                    borrow(x, y, x, y + 1);
    return plain;
}

bool Pixels::Save(const std::filesystem::path& file) const {
    // The surface uses our bytes without copying them, and freeing it leaves them alone.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(bytes.data()), width,
                                                             height, 32, width * 4, SDL_PIXELFORMAT_RGBA32),
                          &SDL_FreeSurface);
    if (surface && IMG_SavePNG(surface.get(), file.c_str()) == 0) return true;
    log.Error("the picture cannot be written to " + file.string() + ": " + SDL_GetError());
    return false;
}

}  // namespace lamp
