#include "engine/drawing/Painter.h"

#include <SDL.h>

#include "engine/drawing/Fonts.h"
#include "engine/drawing/MemoryTarget.h"

namespace lamp {

namespace {

constexpr size_t mostTextureBytes = 192u << 20;

// Parts outside 0 to 1 are clamped first, since they would wrap around in a byte: 0.5 becomes 128,
// and 1.7 becomes 255.
DrawTarget::ByteColour ToBytes(Colour colour) {
    const auto byte = [](float part) {
        return static_cast<uint8_t>(std::lround(std::clamp(part, 0.f, 1.f) * 255));
    };
    return {byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a)};
}

Colour Mixed(Colour a, Colour b, float part) {
    return {a.r + (b.r - a.r) * part, a.g + (b.g - a.g) * part, a.b + (b.b - a.b) * part,
            a.a + (b.a - a.a) * part};
}

// Stretching differently in x and y still counts as upright; turning or mirroring does not.
bool IsUpright(const Transform2D& t) {
    return std::abs(t.b) < 1e-4f && std::abs(t.c) < 1e-4f && t.a > 0 && t.d > 0;
}

// Lengths don't change with a turn: something doubled and turned by 90 degrees still gives 2.
// Under uneven stretching the larger scale wins.
float ScaleOf(const Transform2D& t) {
    return std::max(std::hypot(t.a, t.b), std::hypot(t.c, t.d));
}

// Where a picture is cut so that its edges keep their width: the place, and the same in the texture.
struct Line {
    float place, texel;
};
using Lines = std::array<Line, 4>;

// Borders wider than the whole are squeezed in proportion: 8 and 12 in a length of 10 become 4 and
// 6, and the middle vanishes. Their texels are not cut, so a squeezed border still shows all of
// itself. The tiny divisor keeps borders of no width from dividing by zero.
Lines Divide(Line low, Line high, float before, float after, float texelsBefore, float texelsAfter) {
    const float shrink =
        std::min(1.f, std::max(high.place - low.place, 0.f) / std::max(before + after, 1e-6f));
    return {low,
            {low.place + before * shrink, low.texel + texelsBefore},
            {high.place - after * shrink, high.texel - texelsAfter},
            high};
}

// The part of a field between two lines that lies from `low` to `high`.
std::pair<Line, Line> Cut(const Line& from, const Line& to, float low, float high) {
    // The texel moves by the same share as the place, so a cut picture isn't stretched. A field
    // wholly outside ends up with both places equal, which Put skips.
    const auto at = [&](float place) {
        const float kept = std::clamp(place, low, high), length = to.place - from.place;
        const float part = length > 0 ? (kept - from.place) / length : 0;
        return Line{kept, from.texel + (to.texel - from.texel) * part};
    };
    return {at(from.place), at(to.place)};
}

// An area from 20 to 120 filled by 0.25 becomes 20 to 45, or 95 to 120 from the end. Amounts above
// 1 count as 1; callers have already turned away those of 0 and below.
Bounds Filled(Bounds area, const PictureFill& fill) {
    const Vector2 part = area.Size() * std::min(fill.amount, 1.f);
    if (fill.kind == PictureFill::Kind::Vertical)
        (fill.fromEnd ? area.min.y : area.max.y) = fill.fromEnd ? area.max.y - part.y : area.min.y + part.y;
    else
        (fill.fromEnd ? area.min.x : area.max.x) = fill.fromEnd ? area.max.x - part.x : area.min.x + part.x;
    return area;
}

// Texts name their colours plainly; on dark ground pure red drowns and pure green glares.
Colour Readable(Colour colour) {
    constexpr Colour red{1, 0.48f, 0.48f}, green{0.55f, 1, 0.63f};
    // Only full red and full green are replaced. Mixtures adding up to 1, such as half red and
    // half green, get past this line but are returned unchanged by the next.
    if (colour.b > 0 || colour.r + colour.g != 1) return colour;
    return colour.r == 1 ? red.WithOpacity(colour.a) : colour.g == 1 ? green.WithOpacity(colour.a) : colour;
}

// Opacity, the fourth byte, stays: a colour byte of 200 becomes 55, while the shape remains the
// same.
Pixels Inverted(Pixels pixels) {
    for (int y = 0; y < pixels.Height(); ++y)
        for (int x = 0; x < pixels.Width(); ++x)
            for (int c = 0; c < 3; ++c) pixels.At(x, y)[c] ^= 255;
    return pixels;
}

// Adds the time of its own life to the sum, so a scope is measured however it is left. The sum
// must outlive it.
class Stopwatch {
 public:
    explicit Stopwatch(std::chrono::duration<double>& sum) : sum(sum) {}
    ~Stopwatch() { sum += std::chrono::steady_clock::now() - begun; }

 private:
    std::chrono::duration<double>& sum;
    const std::chrono::steady_clock::time_point begun = std::chrono::steady_clock::now();
};

// Used both by the room and for drawing on the spot, so a picture looks the same whichever way it
// came.
Pixels DrawnFor(const Picture& picture, float scale, bool inverted) {
    Pixels drawn = Framed(picture.Draw(scale).Separated());
    return inverted ? Inverted(std::move(drawn)) : drawn;
}

}  // namespace

Painter::~Painter() {
    Close();
}

// The store lets go of the target before that is destroyed, and Forget then finds no target to
// hand it. A canvasScale of 0 makes the next FollowSize take the new scale without waiting.
void Painter::Close() {
    room.reset();
    store.Use(nullptr);
    target.reset();
    Forget();
    canvasScale = 0;
}

// Some versions of the window library take a picture in points, others in pixels.
static SDL_Point SurfaceSize(SDL_Window& window) {
    SDL_Point size;
    SDL_GetWindowSize(&window, &size.x, &size.y);
    // Asked for only when drawing into memory: SDL doesn't allow a window's surface to be combined
    // with its renderer. Without a surface the size in points has to do.
    const SDL_Surface* shown = SDL_GetWindowSurface(&window);
    return shown ? SDL_Point{shown->w, shown->h} : size;
}

void Painter::Open(SDL_Window& window) {
    Close();
    target = MakeDriverTarget(window);
    if (!target) {
        const SDL_Point size = SurfaceSize(window);
        target = std::make_unique<MemoryTarget>(size.x, size.y, &window);
    }
    store.Use(target.get());
    room = std::make_unique<DrawingRoom>(DrawnFor);
}

// The graphics driver follows the window by itself.
void Painter::Resized(SDL_Window& window) {
    // The cast also gives null when nothing is open, so this returns then too.
    if (!dynamic_cast<MemoryTarget*>(target.get())) return;
    const SDL_Point size = SurfaceSize(window);
    if (size.x != Width() || size.y != Height()) Open(window);
}

// Some graphics cards lose their textures while the machine sleeps.
void Painter::MachineWoke() {
    if (!dynamic_cast<MemoryTarget*>(target.get())) Forget();
}

// No room is made here, so nothing counts as large or late, and StampOf draws a picture in full
// when it is first asked for.
void Painter::OpenInMemory(int width, int height) {
    Close();
    target = std::make_unique<MemoryTarget>(width, height);
    store.Use(target.get());
}

// Stamps, letters and the plain texture go together, as each names a texture of the store.
// Drawings still under way then find no entry in TakeDrawings, unless their key has been asked for
// again.
void Painter::Forget() {
    store.Use(target.get());
    stamps.clear();
    letters.clear();
    plain = {};
    ++edition;
}

// What has long been out of sight goes, and what is on the screen stays.
void Painter::MakeRoom() {
    // Going down to 128 of the 192 MiB leaves some space, so that this isn't needed again at once.
    constexpr size_t kept = mostTextureBytes / 3 * 2;
    store.DropUnseen(kept);
    // Entries naming a dropped texture must go from all three places, or later quads would be
    // drawn with a texture that is gone.
    std::erase_if(stamps, [this](const auto& known) { return store.HasDropped(known.second); });
    std::erase_if(letters, [this](const auto& known) { return store.HasDropped(known.second.stamp); });
    if (store.HasDropped(plain)) plain = {};
    ++edition;
}

// While a window is being pulled to another size, drawings stay as they are.
void Painter::FollowSize() {
    constexpr int framesAtRest = 15;
    // The scale at which a canvas of 1920 by 1080 fits in whole: 1280 by 1024 gives 0.667, from
    // the width.
    const float scale = std::min(static_cast<float>(Width()) / 1920, static_cast<float>(Height()) / 1080);
    framesAtScale = scale == lastScale ? framesAtScale + 1 : 0;
    lastScale = scale;
    // The first frame at a new scale counts 0, so it is taken on the sixteenth equal frame in a
    // row; the very first scale is taken at once.
    if (scale == canvasScale || (canvasScale > 0 && framesAtScale < framesAtRest)) return;
    canvasScale = scale;
    Forget();
}

void Painter::Begin(Colour background) {
    FollowSize();
    if (store.Bytes() > mostTextureBytes) MakeRoom();
    // Still too much after MakeRoom means that it couldn't free enough, so everything goes.
    // Letters drawn with an earlier font version would be wrong as well.
    if (store.Bytes() > mostTextureBytes || fontVersion != fonts.Version()) Forget();
    fontVersion = fonts.Version();
    store.BeginFrame();
    if (plain.texture < 0) {
        Pixels white(4, 4);
        // 4 by 4 pixels of 4 bytes each are 64 bytes.
        std::fill_n(white.At(0, 0), 64, uint8_t{255});
        plain = store.Add(white);
        // Both corners move to the middle of the white, so a flat area reads one spot and no edge
        // or neighbour blends in.
        plain.low = plain.high = (plain.low + plain.high) * 0.5f;
    }
    TakeDrawings();
    height = static_cast<float>(target->Height());
    // No real texture has this number, so the first Use of the frame is never taken for a
    // repetition.
    texture = -1;
    vertices.clear();  // of a frame that was not shown
    indices.clear();
    target->Clear(ToBytes(background));
}

void Painter::End() {
    Flush();
    target->Show();
}

Pixels Painter::Read() {
    Flush();
    return target->Read();
}

// Quads already waiting belong to the earlier clip and are drawn first. Places count from the
// bottom here and from the top in the target: with a height of 1080, 100 to 300 becomes 780 to
// 980.
void Painter::Clip(const Bounds& pixels) {
    Flush();
    const auto whole = [](float place) { return ToInt(std::round(place)); };
    target->SetClip({whole(pixels.min.x), whole(height - pixels.max.y), whole(pixels.max.x),
                     whole(height - pixels.min.y)});
}

void Painter::Unclip() {
    Flush();
    target->SetClip({0, 0, target->Width(), target->Height()});
}

// Drawings are made as large as a canvas shows them, and at halves and doubles of that. One that is a little
// too small is good enough.
float Painter::DrawnScale(const Picture& picture, float needed) const {
    // With a canvasScale of 1 the sizes are 0.125, 0.25 and so on: a need of 1.1 is met by 1, one
    // of 1.3 by 2. Beyond the picture's sharpest scale nothing is gained, so that is the limit.
    // Begin must have set canvasScale, as doubling 0 leads nowhere.
    float scale = canvasScale / 8;
    while (scale * 1.2f < needed && scale < picture.Sharpest()) scale *= 2;
    return std::min(scale, std::max(picture.Sharpest(), canvasScale / 8));
}

const Stamp& Painter::StampOf(const Picture& picture, float needed, bool inverted) {
    const float scale = DrawnScale(picture, needed);
    // Quarters of a doubling, counted from 16 at canvas scale: an eighth of it gives 4. The finer
    // steps are for scales cut off at the picture's sharpest.
    const auto step = static_cast<uint64_t>(std::lround(std::log2(scale / canvasScale) * 4) + 16);
    // The lowest bit tells inverted ones apart, the next five hold the step, which must stay below
    // 32, and the address lies above. A picture therefore has to stay in its place while its
    // stamps are kept.
    const uint64_t key = reinterpret_cast<uint64_t>(&picture) * 64 + step * 2 + inverted;
    // The empty entry made here also marks the picture as asked for; TakeDrawings accepts only
    // drawings whose key it finds.
    const auto [found, isNew] = stamps.try_emplace(key);
    Stamp& stamp = found->second;
    if (stamp.texture >= 0) return stamp;
    const bool isLarge = room && IsLarge(picture, scale), isLate = HasSpentEnough();
    if (isNew && (isLarge || isLate)) room->Ask(key, picture, scale, inverted);
    // Once time is spent, every missing picture waits. Otherwise a large one waits only if
    // unhurried, and in a hurry a small version is drawn now, to be replaced later. A small
    // picture put off in an earlier frame is taken back from the room and drawn here; if it can't
    // be withdrawn, it is awaited.
    const bool isAwaited = isLate || (isLarge && isUnhurried);
    if (isAwaited || (!isNew && !isLarge && !room->Withdraw(key))) return StandIn(key);
    const Stopwatch watch(spent);
    return stamp = isLarge ? SmallStampOf(picture, scale, inverted)
                           : store.Add(DrawnFor(picture, scale, inverted));
}

// Tries the same picture, equally inverted or not, from the smallest step up, and takes the first
// that has a texture. If there is none, the empty stamp tells callers to draw nothing. Either way
// the frame is no longer whole.
const Stamp& Painter::StandIn(uint64_t key) {
    constexpr uint64_t sizes = 32;
    static const Stamp nothing;
    isWhole = false;
    for (uint64_t size = 0; size < sizes; ++size)
        if (const auto other = stamps.find(key / 64 * 64 + size * 2 + key % 2);
            other != stamps.end() && other->second.texture >= 0)
            return other->second;
    return nothing;
}

// Pictures that come later than that wait for the next frame.
bool Painter::HasSpentEnough() const {
    // Checked before a drawing begins, so the last one may run over. Letters add to the time spent
    // but are never put off themselves.
    const std::chrono::milliseconds enough{isUnhurried ? 12 : 4};
    return room && spent > enough;
}

bool Painter::IsLarge(const Picture& picture, float scale) {
    constexpr float quicklyDrawn = 200 * 200;
    const Vector2 size = picture.Size() * scale;
    return size.x * size.y > quicklyDrawn;
}

Stamp Painter::SmallStampOf(const Picture& picture, float scale, bool inverted) {
    // The longer side becomes 64 pixels at most: a picture of 640 by 320 is drawn at 0.1, as 64 by
    // 32.
    constexpr float side = 64;
    const Vector2 size = picture.Size();
    return store.Add(DrawnFor(picture, std::min(scale, side / std::max(size.x, size.y)), inverted));
}

// Large ones one by one. Those that were asked for before the screen took another size belong to nobody.
void Painter::TakeDrawings() {
    constexpr int enough = 1000 * 1000;
    // The sum is checked before taking, so one drawing of 2000 by 2000 is still taken, but nothing
    // after it in this frame.
    for (int pixels = 0; room && pixels < enough;) {
        auto drawing = room->TakeDone();
        if (!drawing) break;
        pixels += drawing->pixels.Width() * drawing->pixels.Height();
        if (const auto found = stamps.find(drawing->key); found != stamps.end())
            found->second = store.Add(std::move(drawing->pixels));
    }
    spent = {};
    isWhole = true;
}

bool Painter::HasSprite(const Picture& picture, const Transform2D& toScreen) {
    return StampOf(picture, NeededScale(picture, toScreen, picture.WorldSize()), false).texture >= 0;
}

void Painter::DrawSprite(const Picture& picture, const Transform2D& toScreen, const Paint& paint) {
    // The pivot is a share of the size and lands on the origin: at 0.5, a width of 2 reaches from
    // -1 to 1.
    const Vector2 size = picture.WorldSize(), low = picture.Pivot() * size * -1;
    DrawPicture(picture, toScreen, {low, low + size}, paint, {}, Fit::Anywhere);
}

void Painter::DrawImage(const Picture* picture, const Transform2D& toScreen, const Bounds& area,
                        const Paint& paint, const PictureFill& fill) {
    if (picture) return DrawPicture(*picture, toScreen, area, paint, fill, Fit::WholePixels);
    if (paint.colour.a <= 0 || fill.amount <= 0) return;
    Use(plain.texture, paint.isLight ? DrawTarget::Blend::Add : DrawTarget::Blend::Over);
    const ByteColour flat = ToBytes(paint.colour);
    Add(toScreen, {Filled(area, fill), plain.low, plain.high}, {flat, flat, flat, flat});
}

// Borders keep their own width, so stretching a bordered picture needs no finer drawing. Without
// one, 100 by 50 shown as 200 by 50 needs twice the screen's scale.
float Painter::NeededScale(const Picture& picture, const Transform2D& toScreen, Vector2 size) {
    const Vector2 own = picture.Size();
    return ScaleOf(toScreen) * (picture.Border() ? 1 : std::max(size.x / own.x, size.y / own.y));
}

void Painter::DrawPicture(const Picture& picture, const Transform2D& toScreen, const Bounds& area,
                          const Paint& paint, const PictureFill& fill, Fit fit) {
    if (paint.colour.a <= 0 || fill.amount <= 0) return;
    const float scale = NeededScale(picture, toScreen, area.Size());
    const Stamp stamp = StampOf(picture, scale, false);
    if (stamp.texture < 0) return;
    Use(stamp.texture, paint.isLight ? DrawTarget::Blend::Add : DrawTarget::Blend::Over);
    Put(stamp, picture, toScreen, area, paint.colour, fill, fit);
    const Colour& tint = paint.tint;
    if (tint.r <= 0 && tint.g <= 0 && tint.b <= 0) return;
    // What the picture lacks to white, in the tint's colour, is added on top.
    const Stamp lack = StampOf(picture, scale, true);
    if (lack.texture < 0) return;
    Use(lack.texture, DrawTarget::Blend::Add);
    // With white paint, a colour byte of 51 lacks 204; a tint of 0.5 adds 102 of that, which makes
    // 153.
    Put(lack, picture, toScreen, area, tint.WithOpacity(paint.colour.a), fill, fit);
}

// Cuts the picture into three by three fields, so that corners keep their size while the rest
// stretches. Without a border the outer fields have no width and only the middle is drawn.
void Painter::Put(const Stamp& stamp, const Picture& picture, const Transform2D& toScreen, const Bounds& area,
                  Colour colour, const PictureFill& fill, Fit fit) {
    const Slices& border = picture.Border();
    const Vector2 own = picture.Size();
    const Vector2 texels{static_cast<float>(stamp.width), static_cast<float>(stamp.height)};
    Bounds placed = area;
    Transform2D to = toScreen;
    Vector2 unit{1, 1};  // of the picture's pixels, in the area
    if (fit == Fit::WholePixels && IsUpright(toScreen)) {
        // Pixel on pixel wherever it can be: sharp, and quickly drawn.
        const auto whole = [](Vector2 v) { return Vector2{std::round(v.x), std::round(v.y)}; };
        placed = {whole(toScreen * area.min), whole(toScreen * area.max)};
        const Vector2 size = placed.Size();
        // A difference of one pixel comes from rounding the corners; taking the stamp's own size
        // gives each texel one pixel.
        if (!border && std::abs(size.x - texels.x) <= 1) placed.max.x = placed.min.x + texels.x;
        if (!border && std::abs(size.y - texels.y) <= 1) placed.max.y = placed.min.y + texels.y;
        // The area is in screen pixels from here on, so the transform must not be applied again.
        // Its scale lives on in the unit, for the borders.
        to = {};
        unit = {toScreen.a, toScreen.d};
    }
    const auto edge = [&](float width, float perPixel) {
        return to.a == 1 ? std::round(width * perPixel) : width * perPixel;
    };
    const auto inTexture = [](float width, float length, float across, float span) {
        // Cuts fall between whole texels: a border of 10 in a picture 100 wide, drawn 64 wide, is
        // 6.4 and becomes 6 texels.
        return std::round(width * across / length) / across * span;
    };
    const Vector2 span = stamp.high - stamp.low;
    const Lines xs =
        Divide({placed.min.x, stamp.low.x}, {placed.max.x, stamp.high.x}, edge(border.left, unit.x),
               edge(border.right, unit.x), inTexture(border.left, own.x, texels.x, span.x),
               inTexture(border.right, own.x, texels.x, span.x));
    // Places rise upwards and texels downwards, so low and high are swapped and the border widths
    // negative.
    const Lines ys =
        Divide({placed.min.y, stamp.high.y}, {placed.max.y, stamp.low.y}, edge(border.bottom, unit.y),
               edge(border.top, unit.y), -inTexture(border.bottom, own.y, texels.y, span.y),
               -inTexture(border.top, own.y, texels.y, span.y));
    const ByteColour flat = ToBytes(colour);
    // Filling comes after the borders are laid out: it cuts the picture off and doesn't squeeze
    // it.
    const Bounds shown = Filled(placed, fill);
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const auto [left, right] = Cut(xs[column], xs[column + 1], shown.min.x, shown.max.x);
            const auto [bottom, top] = Cut(ys[row], ys[row + 1], shown.min.y, shown.max.y);
            if (right.place <= left.place || top.place <= bottom.place) continue;
            Add(to,
                {{{left.place, bottom.place}, {right.place, top.place}},
                 {left.texel, top.texel},
                 {right.texel, bottom.texel}},
                {flat, flat, flat, flat});
        }
}

void Painter::DrawText(const TextLayout& text, const Transform2D& toScreen, const TextPaint& paint) {
    if (paint.colour.a <= 0) return;
    constexpr float outlineOfSize = 0.07f;
    // All outlines go down before any letter, or one letter's outline would cover its neighbour.
    if (paint.outline) PutLetters(text, toScreen, paint, outlineOfSize);
    PutLetters(text, toScreen, paint, 0);
}

const Painter::Letter& Painter::LetterOf(char32_t c, bool bold, int size, int outline) {
    // Size has 16 bits and the outline 15. PutLetters asks for sizes up to 402, so neither runs
    // into the next.
    const uint64_t key = uint64_t(c) << 32 | uint64_t(size) << 16 | uint64_t(outline) << 1 | uint64_t(bold);
    if (const auto found = letters.find(key); found != letters.end()) return found->second;
    const Stopwatch watch(spent);
    const Fonts::Glyph glyph = fonts.Draw(c, bold, size, outline);
    // A glyph without pixels is remembered with an empty stamp, so it isn't drawn again each time.
    const Stamp stamp = glyph.pixels.Width() ? store.Add(Framed(glyph.pixels)) : Stamp();
    return letters[key] = {stamp, glyph.left, glyph.top};
}

void Painter::PutLetters(const TextLayout& text, const Transform2D& toScreen, const TextPaint& paint,
                         float outlineOfSize) {
    const float scale = ScaleOf(toScreen);
    const bool isUpright = IsUpright(toScreen);
    for (const TextLayout::Glyph& glyph : text.Glyphs()) {
        if (glyph.c <= ' ') continue;
        // Large letters are drawn in steps, so that a growing text doesn't need every size.
        const float exact = std::min(glyph.size * scale, 400.f);
        // 30.4 becomes 30, while 50 becomes 54, the next multiple of 6. Rounding up means that
        // large letters are shrunk rather than blown up.
        const int size = exact < 48 ? std::max(4, ToInt(std::round(exact))) : ToInt(std::ceil(exact / 6)) * 6;
        const int thinnest = size < 13 ? 1 : 2;  // one alone doesn't part white letters from a bright ground
        const int outline =
            outlineOfSize > 0 ? std::max(thinnest, ToInt(std::round(size * outlineOfSize))) : 0;
        const Letter& letter = LetterOf(glyph.c, paint.bold, size, outline);
        if (letter.stamp.texture < 0) continue;
        const float unit = glyph.size / static_cast<float>(size);
        Bounds area;
        area.min = glyph.pen + Vector2{float(letter.left), float(letter.top - letter.stamp.height)} * unit;
        area.max = area.min + Vector2{float(letter.stamp.width), float(letter.stamp.height)} * unit;
        std::array<ByteColour, 4> corners;
        if (outline > 0) {
            corners.fill(ToBytes(paint.outline->WithOpacity(paint.outline->a * paint.colour.a)));
        } else if (glyph.colour || !paint.gradient) {
            const Colour own = glyph.colour ? *glyph.colour : Colour();
            corners.fill(
                ToBytes(Readable(glyph.colour ? own.WithOpacity(own.a * paint.colour.a) : paint.colour)));
        } else {
            for (int corner = 0; corner < 4; ++corner) {
                const auto& g = *paint.gradient;
                // Corners 0 and 1 are the lower ones, as in Add. The gradient runs from 0.1 of the
                // size below the pen to 0.85 above it, so letters of different heights share one
                // course of colour.
                const float y = corner < 2 ? area.min.y : area.max.y;
                const float height = std::clamp(((y - glyph.pen.y) / glyph.size + 0.1f) / 0.95f, 0.f, 1.f);
                corners[corner] = ToBytes(Mixed(g[corner % 2], g[corner % 2 + 2], height) * paint.colour);
            }
        }
        Use(letter.stamp.texture, DrawTarget::Blend::Over);
        const Quad quad{area, letter.stamp.low, letter.stamp.high};
        // Only letters drawn at the very size they are shown at can go pixel on pixel; stepped,
        // capped or turned ones need the transform.
        if (!isUpright || size != ToInt(std::round(exact))) {
            Add(toScreen, quad, corners);
            continue;
        }
        // Pixel on pixel: sharp letters.
        Vector2 corner = toScreen * area.min;
        corner = {std::round(corner.x), std::round(corner.y)};
        Add({},
            {{corner, corner + Vector2{float(letter.stamp.width), float(letter.stamp.height)}},
             quad.low,
             quad.high},
            corners);
    }
}

DrawTarget::Vertex Painter::Vertex(Vector2 place, ByteColour colour, Vector2 texel) const {
    return {{place.x, height - place.y}, colour, texel};
}

// Corners go lower left, lower right, upper left, upper right, and the two triangles share the
// diagonal from second to third. Indices count from the start of the batch, so vertices and
// indices must be cleared together.
void Painter::Add(const Transform2D& toScreen, const Quad& quad, const std::array<ByteColour, 4>& corners) {
    const Bounds& area = quad.area;
    const int first = static_cast<int>(vertices.size());
    vertices.push_back(Vertex(toScreen * area.min, corners[0], {quad.low.x, quad.high.y}));
    vertices.push_back(Vertex(toScreen * Vector2{area.max.x, area.min.y}, corners[1], quad.high));
    vertices.push_back(Vertex(toScreen * Vector2{area.min.x, area.max.y}, corners[2], quad.low));
    vertices.push_back(Vertex(toScreen * area.max, corners[3], {quad.high.x, quad.low.y}));
    indices.insert(indices.end(), {first, first + 1, first + 2, first + 1, first + 3, first + 2});
}

void Painter::Use(int next, DrawTarget::Blend nextBlend) {
    if (next == texture && nextBlend == blend) return;
    // The waiting quads belong to the former texture and blend, so they must leave before these
    // change.
    Flush();
    texture = next;
    blend = nextBlend;
    store.Show(texture);
}

void Painter::Flush() {
    if (!indices.empty()) target->Draw(texture, blend, vertices, indices);
    vertices.clear();
    indices.clear();
}

}  // namespace lamp
