/*
 * Times the loading of the charts in two states: with their settings keys removed before each
 * load, and with whatever an earlier load left still in place. The fixture builds a world on a new
 * in-memory store and enters the title scene. Load then asks for the charts and runs frames until
 * the callback reports the end.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "engine/Assets.h"
#include "engine/MainLoop.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "lampwright/backend/World.h"
#include "lampwright/data/charts/CDataManager.h"
#include "services/BackendClient.h"
#include "services/local/LocalBackend.h"

namespace lamp {

// The title screen's load of every chart, with all its frames, from the embedded backend.
class Charts : public benchmark::Fixture {
 public:
    void SetUp(benchmark::State&) override {
        log.quiet = true;
        folder = std::filesystem::temp_directory_path() / ("lampwright-charts-" + std::to_string(getpid()));
        application.SetDataFolder(folder);
        clock.DriveByHand(DateTime::Of(2026, 3, 5));
        SetWorld([] { return std::make_unique<LocalBackend>(Store::InMemory(), assets.GameData()); });
        LoadScene("TitleScene");
        mainLoop.Advance(0.1);
    }
    void TearDown(benchmark::State&) override {
        backend.Shutdown();
        mainLoop.EndAll();
        // What a load left in the settings must not reach the next run.
        settings.RemoveAll();
        application.SetDataFolder({});
        std::filesystem::remove_all(folder);
    }
    static void Load() {
        bool isDone = false;
        // Inside this class a bare Charts would name the fixture, hence the qualified call. The
        // callback writes to a local variable, so Load may return only after it has come.
        lamp::Charts().LoadAllChartData({}, {&lamp::Charts(), [&] { isDone = true; }});
        while (!isDone) mainLoop.RunFrame(1.0 / 60);
    }
    std::filesystem::path folder;
};

BENCHMARK_DEFINE_F(Charts, FirstStart)(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        for (const std::string& key : ChartTables::ChartKeys()) settings.Remove(key);
        Load();
    }
}
BENCHMARK_REGISTER_F(Charts, FirstStart)->UseRealTime()->Unit(benchmark::kMillisecond);

BENCHMARK_DEFINE_F(Charts, LaterStart)(benchmark::State& state) {
    // Untimed, so that the first timed load also follows an earlier one.
    Load();
    for ([[maybe_unused]] auto _ : state) Load();
}
BENCHMARK_REGISTER_F(Charts, LaterStart)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace lamp
