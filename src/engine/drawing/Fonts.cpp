/*
 * Finds the installed font files for a region, measures characters and draws them as white
 * pictures with opacity. Get opens both weights when either is first needed, and they stay open
 * until Close or a change of region; the next use then opens them anew. Measuring and drawing
 * share one open font for each weight, so Prepare has to set size, hinting and outline before each
 * use.
 */
#include "engine/drawing/Fonts.h"

#include <SDL_ttf.h>
#include <fontconfig/fontconfig.h>

#include <unordered_map>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace lamp {

Fonts fonts;

struct Fonts::Face {
    std::shared_ptr<TTF_Font> font;
    std::unordered_map<char32_t, float> advances;
};

namespace {

constexpr int measuringSize = 200;

struct FontFile {
    std::string path;
    int index = 0;
};

FontFile FindFile(const std::string& region, bool bold) {
    const std::string wanted = "Noto Sans CJK " + region;
    FcPattern* pattern = FcPatternCreate();
    FcPatternAddString(pattern, FC_FAMILY, reinterpret_cast<const FcChar8*>(wanted.c_str()));
    FcPatternAddInteger(pattern, FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
    FcConfigSubstitute(nullptr, pattern, FcMatchPattern);
    FcDefaultSubstitute(pattern);
    FcResult result;
    FcPattern* match = FcFontMatch(nullptr, pattern, &result);
    FontFile found;
    FcChar8* text = nullptr;
    if (match && FcPatternGetString(match, FC_FILE, 0, &text) == FcResultMatch)
        found.path = reinterpret_cast<const char*>(text);
    if (match) FcPatternGetInteger(match, FC_INDEX, 0, &found.index);
    // Matching gives the nearest font, not a failure, when the wanted one is missing, so the
    // family has to be compared.
    if (match && (FcPatternGetString(match, FC_FAMILY, 0, &text) != FcResultMatch ||
                  reinterpret_cast<const char*>(text) != wanted))
        log.Warning("the font " + wanted + " is not installed; texts may lack characters");
    if (match) FcPatternDestroy(match);
    FcPatternDestroy(pattern);
    return found;
}

// The library jumps to and fro in the file for every letter: in memory that takes a third of the time.
std::shared_ptr<TTF_Font> Open(const FontFile& file) {
    // The stream reads this memory as long as the font is open, so the deleter below holds on to
    // it.
    const auto bytes = std::make_shared<MappedFile>(file.path);
    SDL_RWops* stream = SDL_RWFromConstMem(bytes->Bytes().data(), static_cast<int>(bytes->Bytes().size()));
    std::shared_ptr<TTF_Font> font(
        stream ? TTF_OpenFontIndexRW(stream, 1, measuringSize, file.index) : nullptr,
        [bytes](TTF_Font* opened) {
            // A shared_ptr calls its deleter for a null pointer too.
            if (opened) TTF_CloseFont(opened);
        });
    if (!font) log.Error("no font to write with: " + file.path + " " + TTF_GetError());
    return font;
}

void Prepare(TTF_Font* font, int size, int hinting) {
    TTF_SetFontSize(font, size);
    TTF_SetFontHinting(font, hinting);
    TTF_SetFontOutline(font, 0);
}

}  // namespace

void Fonts::SetRegion(const std::string& to) {
    if (to == region) return;
    region = to;
    ++version;
    Close();
}

void Fonts::Close() {
    // Fonts have to be closed while the library still runs, so the faces go first.
    faces = {};
    if (TTF_WasInit()) TTF_Quit();
}

Fonts::Face& Fonts::Get(bool bold) {
    if (faces[bold]) return *faces[bold];
    if (!TTF_WasInit()) TTF_Init();
    // Both weights at once, so that fontconfig is loaded a single time before its lists are
    // dropped.
    for (const bool each : {false, true})
        faces[each] = std::make_shared<Face>(Face{.font = Open(FindFile(region, each))});
    FcFini();  // its lists are not needed again
    return *faces[bold];
}

float Fonts::Advance(char32_t c, bool bold) {
    Face& face = Get(bold);
    // Put in as 0 first: without a font the width stays 0 and is not asked for again. An advance
    // of 120 at size 200 is kept as 0.6.
    const auto [found, isNew] = face.advances.emplace(c, 0.f);
    if (!isNew || !face.font) return found->second;
    Prepare(face.font.get(), measuringSize, TTF_HINTING_NONE);
    int left, right, bottom, top, advance = 0;
    TTF_GlyphMetrics32(face.font.get(), c, &left, &right, &bottom, &top, &advance);
    return found->second = static_cast<float>(advance) / measuringSize;
}

// The library draws a glyph into a box as high as the line; only what is inked is kept.
Fonts::Glyph Fonts::Draw(char32_t c, bool bold, int size, int outline) {
    Glyph glyph;
    TTF_Font* font = Get(bold).font.get();
    if (!font) return glyph;
    Prepare(font, size, TTF_HINTING_LIGHT);
    int left = 0, right, bottom, top, advance;
    TTF_GlyphMetrics32(font, c, &left, &right, &bottom, &top, &advance);
    // Where the pen stands in the box: a glyph that reaches left of the pen moves it to the right,
    // and the outline widens the box on each side. With left at -2 and an outline of 3 it stands
    // at column 5, so ink from column 0 gives glyph.left = -5.
    const int penX = std::max(0, -left) + outline, baseLine = TTF_FontAscent(font) + outline;
    TTF_SetFontOutline(font, outline);
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> box(
        TTF_RenderGlyph32_Blended(font, c, {255, 255, 255, 255}), &SDL_FreeSurface);
    if (!box) return glyph;
    const auto opacity = [&](int x, int y) {
        // Rows are pitch bytes apart, which may be more than the width; opacity is the highest
        // byte of a pixel.
        const auto* row = static_cast<const uint8_t*>(box->pixels) + size_t(y) * box->pitch;
        return static_cast<uint8_t>(reinterpret_cast<const uint32_t*>(row)[x] >> 24);
    };
    int x0 = box->w, x1 = -1, y0 = box->h, y1 = -1;
    for (int y = 0; y < box->h; ++y)
        for (int x = 0; x < box->w; ++x) {
            if (!opacity(x, y)) continue;
            x0 = std::min(x0, x), x1 = std::max(x1, x);
            y0 = std::min(y0, y), y1 = std::max(y1, y);
        }
    // A space has no ink: x1 is still -1 and the glyph stays without pixels.
    if (x1 < 0) return glyph;
    glyph.pixels = Pixels(x1 - x0 + 1, y1 - y0 + 1);
    for (int y = y0; y <= y1; ++y)
        for (int x = x0; x <= x1; ++x) {
            uint8_t* pixel = glyph.pixels.At(x - x0, y - y0);
            pixel[0] = pixel[1] = pixel[2] = 255;
            pixel[3] = opacity(x, y);
        }
    glyph.left = x0 - penX;
    glyph.top = baseLine - y0;
    return glyph;
}

}  // namespace lamp
