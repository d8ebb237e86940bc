/*
 * Runs the window: opens it, turns its events into input and decides in each frame whether to
 * draw. Poll() takes the events and notes that some frames are due; Draw() weighs that against a
 * kept picture, a hold and the pace, then paints the world and the canvases over it. The width and
 * height are in pixels and serve with or without a window, so TakePicture() can paint into memory
 * instead. Positions count from the lower left here but from the upper left in SDL, and are turned
 * over on the way in and out.
 */
#include "engine/drawing/Screen.h"

#include <SDL.h>
#include <dlfcn.h>

#include <cstdlib>

#include "engine/Input.h"
#include "engine/Pace.h"
#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/WorldView.h"
#include "engine/ui/CanvasView.h"

namespace lamp {

Screen screen;

// The painter is declared after the window so that it is destroyed first, while the window it
// draws to still exists.
struct Screen::Device {
    std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> window{nullptr, &SDL_DestroyWindow};
    Painter painter;
    std::chrono::steady_clock::time_point heldUntil;  // at the latest
    bool isPictureKept = false;
    int framesDue = 0;  // drawn even if the picture is kept
};

Screen::Screen() : device(std::make_unique<Device>()) {}
Screen::~Screen() = default;

bool Screen::HasWindow() const {
    return device->window != nullptr;
}

// Each failure is logged and returns without a window. The size then stays as it was, and the
// other methods check HasWindow().
void Screen::OpenWindow(const std::string& title) {
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else a long sentence comes in pieces
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        log.Warning(std::string("no display, so no window: ") + SDL_GetError());
        return;
    }
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))  // what the library falls back to
        log.Warning("no display, so nobody sees the window");
    // A size to reckon with if the display does not tell its own.
    SDL_Rect room{0, 0, 1920, 1080};
    SDL_GetDisplayUsableBounds(0, &room);
    constexpr float partOfDisplay = 0.85f, shape = 16.f / 9;
    // The tighter side decides: 2560 by 1080 allows 2176 across by width but 1632 by height, so
    // the window is about 1632 by 918.
    const int across = ToInt(std::min(room.w * partOfDisplay, room.h * partOfDisplay * shape));
    device->window.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          across, ToInt(across / shape),
                                          SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
    if (!device->window) return log.Error(std::string("no window: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(device->window.get(), 640, 360);
    device->painter.Open(*device->window);
    // SDL may begin with text input switched on; it is wanted only between ShowKeyboard() and
    // HideKeyboard().
    SDL_StopTextInput();
    // The painter's size is in pixels, while the window was made in points.
    Resize(device->painter.Width(), device->painter.Height());
}

static void (*sayFarewell)() = nullptr;

// The library would end the process by exit(), whose clean-up waits for the display for ever.
static int HandleDisplayLost(void*) {
    // The pointer is cleared before the call, so the farewell runs once even if it ends up here
    // again.
    if (const auto last = std::exchange(sayFarewell, nullptr)) last();
    std::_Exit(1);
}

void Screen::OnDisplayLost(void (*farewell)()) {
    sayFarewell = farewell;
    // Only there when the window is one of X; others tell of it by an event.
    void* library = dlopen("libX11.so.6", RTLD_LAZY | RTLD_NOLOAD);
    using SetHandler = void* (*)(int (*)(void*));
    // Looked up at run time, so the program need not be linked with X. If either lookup fails, no
    // handler is set.
    if (void* found = library ? dlsym(library, "XSetIOErrorHandler") : nullptr)
        reinterpret_cast<SetHandler>(found)(HandleDisplayLost);
}

void Screen::StayOffscreen(int toWidth, int toHeight) {
    Close();
    Resize(toWidth, toHeight);
}

void Screen::Close() {
    // The painter lets go before its window is destroyed.
    device->painter.Close();
    device->window.reset();
}

void Screen::Resize(int toWidth, int toHeight) {
    // Sizes of zero or less are ignored, and an unchanged one does not fit the canvases again.
    if (toWidth <= 0 || toHeight <= 0 || (toWidth == width && toHeight == height)) return;
    width = toWidth;
    height = toHeight;
    // Both sides are set by now, so no canvas sees a new width with an old height.
    for (Canvas* canvas : Canvas::All()) canvas->Fitted();
}

Bounds Screen::SafeArea() const {
    // The y axis points up, so what is covered at the bottom raises the lower corner: 40 pixels at
    // the top of 1080 leave an upper limit of 1040.
    return {{covered.left, covered.bottom}, Size() - Vector2{covered.right, covered.top}};
}

// Windows count in points, which may be larger than pixels.
static float PixelsPerPoint(SDL_Window* window, int pixels) {
    int points = 1;
    SDL_GetWindowSize(window, &points, nullptr);
    // A window 1280 points wide with 2560 pixels gives 2.
    return static_cast<float>(pixels) / static_cast<float>(points);
}

void Screen::ShowKeyboard(const Bounds& place) {
    if (!HasWindow()) return;
    const float scale = 1 / PixelsPerPoint(device->window.get(), width);
    const Vector2 size = place.Size() * scale;
    // SDL wants points from the top, so the rectangle starts at the upper edge of the place,
    // max.y.
    const SDL_Rect rect{ToInt(place.min.x * scale), ToInt((height - place.max.y) * scale), ToInt(size.x),
                        ToInt(size.y)};
    SDL_SetTextInputRect(&rect);
    SDL_StartTextInput();
}

void Screen::HideKeyboard() {
    if (HasWindow()) SDL_StopTextInput();
}

static void Paste() {
    char* text = SDL_GetClipboardText();
    input.Type(text);
    // SDL hands over a copy of the clipboard's text that we have to free.
    SDL_free(text);
}

static void ReportKey(const SDL_KeyboardEvent& key) {
    constexpr int toTheEnd = 1000;
    // A key held down repeats. Going back, entering and tabbing act once per press, while erasing
    // and moving the cursor go on.
    const bool isFirst = key.repeat == 0;
    switch (key.keysym.sym) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            if (isFirst) input.Back();
            return;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            if (isFirst) input.Enter();
            return;
        case SDLK_TAB:
            if (isFirst) input.Tab();
            return;
        case SDLK_BACKSPACE:
            return input.Erase();
        case SDLK_DELETE:
            return input.Erase(1);
        case SDLK_LEFT:
            return input.MoveCursor(-1);
        case SDLK_RIGHT:
            return input.MoveCursor(1);
        case SDLK_HOME:
            return input.MoveCursor(-toTheEnd);
        case SDLK_END:
            return input.MoveCursor(toTheEnd);
        case SDLK_v:
            if (key.keysym.mod & KMOD_CTRL) Paste();
            return;
        default:
            return;
    }
}

void Screen::Poll() {
    if (!HasWindow()) return;
    const float scale = PixelsPerPoint(device->window.get(), width);
    const auto place = [&](int x, int y) {
        // At scale 2 and height 1440, a y of 100 points from the top becomes 1240 pixels from the
        // bottom.
        return Vector2{static_cast<float>(x) * scale, Size().y - static_cast<float>(y) * scale};
    };
    // A touch's ring spreads, a window that was covered is empty, one of another size comes to rest.
    constexpr int framesStirred = 40;
    SDL_Event event;
    // The step of the loop runs after each event, whatever its type, so any event makes the next
    // 40 frames due. Draw() counts them down.
    for (; SDL_PollEvent(&event); device->framesDue = framesStirred) switch (event.type) {
            case SDL_QUIT:
                application.Quit();
                break;
            case SDL_MOUSEBUTTONDOWN:
                // New presses are dropped during a hold. Releases still pass, so a press from
                // before it can end.
                if (event.button.button == SDL_BUTTON_LEFT && !IsHeld())
                    input.Press(place(event.button.x, event.button.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) input.Release();
                break;
            case SDL_MOUSEMOTION:
                input.Move(place(event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEWHEEL:
                input.Wheel(event.wheel.preciseY);
                break;
            case SDL_TEXTINPUT:
                input.Type(event.text.text);
                break;
            case SDL_TEXTEDITING:
                input.Compose(event.edit.text);
                break;
            case SDL_TEXTEDITING_EXT:
                input.Compose(event.editExt.text);
                // This longer form, asked for by the hint in OpenWindow(), carries text that the
                // receiver has to free.
                SDL_free(event.editExt.text);
                break;
            case SDL_KEYDOWN:
                ReportKey(event.key);
                break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
                    // The painter comes first, because Resize() takes its new size.
                    device->painter.Resized(*device->window);
                    Resize(device->painter.Width(), device->painter.Height());
                }
                if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) input.Cancel();
                // Not every input method then sends what is unfinished: the cursor keeps it.
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) input.MoveCursor(0);
                break;
            default:
                break;
        }
}

void Screen::Hold() {
    constexpr std::chrono::seconds longest{4};
    device->heldUntil = std::chrono::steady_clock::now() + longest;
    // Without a window the flag stays false, so nothing counts as held.
    device->painter.isUnhurried = HasWindow();
}

bool Screen::IsHeld() const {
    return device->painter.isUnhurried;
}

void Screen::MachineWoke() {
    if (!HasWindow()) return;
    device->painter.MachineWoke();
    Hold();
}

void Screen::KeepPicture() {
    // Good for one Draw(), which clears it.
    device->isPictureKept = true;
}

// A minimised window plays on, and nobody sees it.
void Screen::Draw() {
    Painter& painter = device->painter;
    const bool isStirred = device->framesDue > 0;
    if (isStirred) --device->framesDue;
    // The mark is taken even when due frames overrule it, so it cannot carry over to a later
    // frame.
    const bool isKept = std::exchange(device->isPictureKept, false) && !isStirred;
    if (!HasWindow() || SDL_GetWindowFlags(device->window.get()) & SDL_WINDOW_MINIMIZED) {
        // Nothing is painted here that could finish a hold, so it ends at once; otherwise presses
        // would go on being dropped.
        painter.isUnhurried = false;
        return;
    }
    // A kept picture is still drawn again while the painter is not whole.
    if ((isKept && painter.IsWhole()) || !pace.IsDrawingDue()) return;
    DrawWith(painter);
    // Returning before End() leaves the old picture on show. The next Draw() starts afresh, until
    // all is whole or the four seconds are over.
    if (IsHeld() && !painter.IsWhole() && std::chrono::steady_clock::now() < device->heldUntil) return;
    painter.isUnhurried = false;
    painter.End();
}

void Screen::DrawWith(Painter& painter) {
    constexpr Colour night{0.05f, 0.04f, 0.12f};
    painter.Begin(night);
    CanvasView canvases;
    canvases.AddScreen();
    // Asked before anything is painted, so a world hidden behind canvases costs no drawing. The
    // canvases are drawn last, to lie on top.
    const bool isWorldHidden = canvases.SkipCovered();
    if (const Ref<Camera> camera = Camera::Main(); camera && !isWorldHidden) WorldView(*camera).Draw(painter);
    canvases.Draw(painter);
}

Pixels Screen::TakePicture() {
    Painter& painter = device->painter;
    // Without a window the painter works in memory. It is opened again only if the size has
    // changed.
    if (!HasWindow() && (!painter.IsOpen() || painter.Width() != width || painter.Height() != height))
        painter.OpenInMemory(width, height);
    DrawWith(painter);
    Pixels seen = painter.Read();
    for (int y = 0; y < seen.Height(); ++y)
        for (int x = 0; x < seen.Width(); ++x) seen.At(x, y)[3] = 255;  // nothing shows through a screen
    return seen;
}

}  // namespace lamp
