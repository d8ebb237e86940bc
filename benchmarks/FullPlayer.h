/*
 * Gives benchmarks a signed-up player whose records hold far more than a real one would. SetUp
 * starts a world, reads the charts from the game data, logs in, then widens each record's sample
 * row with Multiplied and inserts it into the backend. Load, which a benchmark calls itself, reads
 * all those rows back into the records.
 */
#pragma once
#include <benchmark/benchmark.h>

#include <fstream>

#include "engine/Assets.h"
#include "engine/MainLoop.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "lampwright/backend/World.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ChartFiles.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/CUserManager.h"
#include "services/Operations.h"
#include "services/local/LocalBackend.h"

namespace lamp {

// A player who owns everything that there is.
class FullPlayer : public benchmark::Fixture {
 public:
    void SetUp(benchmark::State&) override {
        clock.DriveByHand(DateTime::Of(2026, 3, 5, 1, 2, 3));
        log.quiet = true;
        SetWorld([] { return std::make_unique<LocalBackend>(Store::InMemory(), assets.GameData()); });
        LoadScene("TitleScene");
        mainLoop.Advance(0.1);
        CDataManager& charts = Charts();
        ReadChartFolder(charts, assets.GameData() / "charts", {});
        charts.SetAllLocalChartData();
        backend.Wait(SignUp("somebody", "secret"));
        backend.Wait(LogIn("somebody", "secret"));

        // The path is relative, so the program has to be started from the folder that holds
        // tests/.
        const Json rows = Json::parse(std::ifstream("tests/data/records/full-player.json"));
        for (const auto& record : Records().UserDataList) {
            // A table without a sample row gets an empty object. The record takes the data first,
            // and what it then gives out as its own columns is what the backend stores.
            record->SetData(Multiplied(rows.value(record->tableName, Json::object())));
            backend.Wait(InsertRow(record->tableName, record->GetParam()));
        }
    }
    void TearDown(benchmark::State&) override {
        backend.Shutdown();
        mainLoop.EndAll();
    }

    static void Load() {
        // The callback counts finished steps in this local variable, so the loop must not end
        // before the last one has come.
        int steps = 0;
        Records().LoadAllGameDatas([&steps] { ++steps; });
        while (steps < Records().maxLoadCount()) backend.Poll();
    }

    // Every numbered column for each number that a chart could have. The record keeps what there is.
    static Json Multiplied(const Json& row) {
        ColumnBag all;
        for (const auto& [name, cell] : row.items()) {
            // A name without an underscore gives npos + 1, which is 0: it has no number, and the
            // loop below is passed over.
            const size_t end = name.rfind('_') + 1;
            const auto id = end ? ParseInteger(name.substr(end)) : std::nullopt;
            // Numbers run from the start of their thousand: "Item_1005" yields Item_1001 to
            // Item_1250.
            const int64_t first = id.value_or(0) / 1000 * 1000 + 1;
            for (int64_t other = first; id && other < first + 250; ++other) {
                Json copy = cell;
                // The number inside a cell has to agree with the one in its column's name.
                if (copy.is_object() && copy.contains("Id")) copy["Id"] = other;
                all.Add(name.substr(0, end) + ToText(other), copy);
            }
            // Keeps names without a number, and numbers beyond the 250, such as 1300.
            if (!all.Has(name)) all.Add(name, cell);
        }
        return all.Columns();
    }
};

}  // namespace lamp
