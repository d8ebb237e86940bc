/*
 * Times two questions to the embedded backend's leaderboard: the top ten and the player's own
 * place. The fixture fills an in-memory store by SQL, hands that store to the backend, then signs
 * up a player and enters a score of 500 through ordinary requests. Each benchmark then sends its
 * one request over and over through Ask.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "engine/Assets.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "services/Operations.h"
#include "services/local/LocalBackend.h"

namespace lamp {

// A leaderboard of 100,000 players, half of whom have the same score; the player asks from among them.
class Boards : public benchmark::Fixture {
 public:
    void SetUp(benchmark::State&) override {
        log.quiet = true;
        folder = std::filesystem::temp_directory_path() / ("lampwright-boards-" + std::to_string(getpid()));
        application.SetDataFolder(folder);
        clock.DriveByHand(DateTime::Of(2026, 3, 5));
        const auto store = Store::InMemory();
        // The score is max(500, i * 7919 % 1000): i = 1 gives 919, while i = 7 gives 433 and so
        // 500. The remainders spread evenly over 0 to 999, so about half of the players end at
        // 500.
        store->Database().exec(
            "CREATE TEMP TABLE numbers AS WITH RECURSIVE n(i) AS (VALUES (1) UNION ALL SELECT i + 1 FROM n "
            "WHERE i < 100000) SELECT i FROM n;"
            "INSERT INTO accounts (inDate, gamerId, nickname, kind) SELECT 'p' || i, i, i, 'sample' FROM "
            "numbers;"
            "INSERT INTO scores SELECT 'board-S_KR', 'p' || i, max(500, i * 7919 % 1000), i FROM numbers;"
            "INSERT OR REPLACE INTO counters VALUES ('scores', 50000)");
        // The lambda holds the store, so the backend works on the rows written above.
        backend.Initialise([store] { return std::make_unique<LocalBackend>(store, assets.GameData()); });
        backend.Poll();
        backend.Wait(SignUp("me", "secret"));
        backend.Wait(LogIn("me", "secret"));
        // The score request names a row of the player's own, so that row has to be inserted first.
        const std::string row = backend.Wait(InsertRow("UserRankingData", {})).inDate;
        backend.Wait(SetScore("board-S_KR", "UserRankingData", row, ColumnBag().Add("MaxStage", 500)));
    }
    void TearDown(benchmark::State&) override {
        // The backend stops before its data folder is taken away.
        backend.Shutdown();
        application.SetDataFolder({});
        std::filesystem::remove_all(folder);
    }
    static void Ask(benchmark::State& state, const BackendRequest& request) {
        for ([[maybe_unused]] auto _ : state)
            if (!backend.Wait(request).success) state.SkipWithError("refused");
    }
    std::filesystem::path folder;
};

BENCHMARK_DEFINE_F(Boards, FirstPage)(benchmark::State& state) {
    Ask(state, TopRanks("board-S_KR", 10));
}
BENCHMARK_REGISTER_F(Boards, FirstPage)->UseRealTime()->Unit(benchmark::kMicrosecond);

BENCHMARK_DEFINE_F(Boards, OwnPlace)(benchmark::State& state) {
    Ask(state, MyRank("board-S_KR"));
}
BENCHMARK_REGISTER_F(Boards, OwnPlace)->UseRealTime()->Unit(benchmark::kMicrosecond);

}  // namespace lamp
