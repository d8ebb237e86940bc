/*
 * Times the engine's frames with and without drawing, the making and destroying of objects and the
 * opening of a popup, and measures how memory grows over many frames. The fixture drives the clock
 * by hand and keeps the screen off the display, so a benchmark decides itself when a frame runs.
 * Those that need a busy scene call Fill first; the popup one builds a world and loads the title
 * scene instead. The program's main function stands at the end.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <fstream>

#include "engine/Assets.h"
#include "engine/MainLoop.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "lampwright/backend/World.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "services/BackendClient.h"
#include "services/local/LocalBackend.h"

namespace lamp {

// Moves its object in a straight line and turns it round at the edges, 8 to either side and 4 up
// or down. The step past the edge is still taken: at x = 7.95 with speed 5, a frame of 1/60 s
// leads to 8.03 and flips the speed, and the next equal frame leads back to 7.95.
struct Drifting : Component {
    Vector2 speed;
    void Frame() override {
        const Vector3 place = Object().LocalPosition() + Vector3(speed * clock.FrameTime());
        if (std::abs(place.x) > 8) speed.x = -speed.x;
        if (std::abs(place.y) > 4) speed.y = -speed.y;
        Object().SetLocalPosition(place);
    }
};

// Writes the frame's number into the Text beside it, so that no two frames in a row show the same
// text. The object must have a Text.
struct Counting : Component {
    void Frame() override { Get<Text>()->text = ToText(clock.FrameCount()); }
};

// A full scene off-screen: 200 moving sprites and 50 texts that change in every frame.
class Scene : public benchmark::Fixture {
 public:
    void SetUp(benchmark::State&) override {
        log.quiet = true;
        clock.DriveByHand(DateTime::Of(2026, 1, 1));
        screen.StayOffscreen(1920, 1080);
    }
    void TearDown(benchmark::State&) override {
        backend.Shutdown();
        mainLoop.EndAll();
    }

    static void Fill() {
        SceneObject::Create("camera")->Add<Camera>();
        const Picture* picture = pictures.Find("Icon_Etc_010");
        for (int i = 0; i < 200; ++i) {
            const Ref<SceneObject> object = SceneObject::Create("sprite");
            object->Add<SpriteRenderer>()->picture = picture;
            object->Add<Drifting>()->speed = random.InsideCircle(5);
        }
        const Ref<SceneObject> canvas = SceneObject::Create("canvas");
        canvas->Add<Rect>();
        canvas->Add<Canvas>();
        for (int i = 0; i < 50; ++i) {
            const Ref<SceneObject> object = SceneObject::Create("text", canvas);
            const Ref<Rect> rect = object->Add<Rect>();
            rect->SetSize({200, 40});
            // Ten columns and five rows around the middle: i = 0 lies at (-810, -200), i = 49 at
            // (810, 200). The division i / 10 is meant to drop the remainder, which gives the row.
            rect->anchoredPosition = {static_cast<float>(i % 10 * 180 - 810),
                                      static_cast<float>(i / 10 * 100 - 200)};
            object->Add<Text>();
            object->Add<Counting>();
        }
    }
    // Resident memory in bytes. The second number in statm counts pages, hence the page size; if
    // the file can't be read, the result is 0.
    static double Memory() {
        size_t total = 0, resident = 0;
        std::ifstream("/proc/self/statm") >> total >> resident;
        return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE));
    }
};

// All cores draw, so the wall's clock counts.
BENCHMARK_DEFINE_F(Scene, FramesDrawn)(benchmark::State& state) {
    Fill();
    // Half a second passes untimed, so that the first frames of the new scene don't count.
    mainLoop.Advance(0.5);
    for (auto _ : state) {
        mainLoop.RunFrame(1.0 / 60);
        benchmark::DoNotOptimize(screen.TakePicture());
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK_REGISTER_F(Scene, FramesDrawn)->UseRealTime()->Unit(benchmark::kMillisecond);

BENCHMARK_F(Scene, FramesNotDrawn)(benchmark::State& state) {
    Fill();
    mainLoop.Advance(0.5);
    for (auto _ : state) mainLoop.RunFrame(1.0 / 60);
    state.SetItemsProcessed(state.iterations());
}

BENCHMARK_F(Scene, ObjectsCreatedAndDestroyed)(benchmark::State& state) {
    for (auto _ : state) {
        for (int i = 0; i < 1000; ++i)
            SceneObject::Create("object")->Add<SpriteRenderer>()->Object().Destroy();
        // This frame is timed too, so whatever the loop still has to do after a thousand destroyed
        // objects is part of the figure.
        mainLoop.RunFrame(1.0 / 60);
    }
    // Counted by object, not by round: each round makes a thousand.
    state.SetItemsProcessed(state.iterations() * 1000);
}

BENCHMARK_F(Scene, PopupOpened)(benchmark::State& state) {
    SetWorld([] { return std::make_unique<LocalBackend>(Store::InMemory(), assets.GameData()); });
    LoadScene("TitleScene");
    mainLoop.Advance(0.1);
    for (auto _ : state) {
        CUIConfirmPopup::Ask("Quit?")->SetConfirm("Yes", {});
        mainLoop.RunFrame(1.0 / 60);
        // Only opening is timed. The popup is released in the pause, as otherwise they would pile
        // up and each round would start from a fuller screen.
        state.PauseTiming();
        CPopupManager::Instance()->ReleaseAllPopup();
        mainLoop.RunFrame(1.0 / 60);
        state.ResumeTiming();
    }
}

// The figure to read is "grown": bytes more than after the first thousand frames.
BENCHMARK_DEFINE_F(Scene, MemoryOverManyFrames)(benchmark::State& state) {
    Fill();
    for (int i = 0; i < 1000; ++i) mainLoop.RunFrame(1.0 / 60);
    const double before = Memory();
    // 100,000 frames of 1/60 s are about 28 minutes of game time.
    for (auto _ : state)
        for (int i = 0; i < 100'000; ++i) mainLoop.RunFrame(1.0 / 60);
    state.counters["grown"] = Memory() - before;
}
// One iteration exactly: "before" is read once, so with more of them the growth would depend on
// how many the library chose to run.
BENCHMARK_REGISTER_F(Scene, MemoryOverManyFrames)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace lamp

// Benchmarks register themselves before main starts, so those in other files linked into the same
// program run from here as well.
BENCHMARK_MAIN();
