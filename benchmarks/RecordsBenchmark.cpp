/*
 * Times loading the full player's records, on one day and with a new day before each load, and
 * saving them all.
 */
#include "FullPlayer.h"

namespace lamp {

BENCHMARK_F(FullPlayer, LoadsOnTheSameDay)(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) Load();
}

BENCHMARK_F(FullPlayer, LoadsOnANewDay)(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) {
        // The clock stays a day ahead after each round, so every load comes on a later day than
        // the last.
        clock.SkipWallTime(24 * 3600);
        Load();
    }
}

BENCHMARK_F(FullPlayer, SavesEveryRecordWhole)(benchmark::State& state) {
    Load();
    for ([[maybe_unused]] auto _ : state) {
        for (const auto& record : Records().UserDataList)
            Records().AddSaveUserData(*record, record->GetParam());
        Records().SaveUserDatasImmediately(SaveDataType::All);
        backend.Poll();
    }
}

}  // namespace lamp
