/*
 * Parses the saved charts on one background thread and hands the rows over through one future for
 * each key. ReadAhead has to run before IsRead or Take can ask for a key.
 */
#include "lampwright/data/charts/SavedCharts.h"

#include "engine/base/Clock.h"
#include "services/Operations.h"

namespace lamp {

// Takes a bare array of rows or an object that holds one under "rows". Text that does not parse
// gives no exception but ends as no rows.
static ReadRows ReadCopy(const std::string& key, const std::string& fileId) {
    Json rows = Json::parse(ReadSavedChart(fileId), nullptr, false);
    if (rows.is_object() && rows.contains("rows")) rows = Json(std::move(rows["rows"]));
    return rows.is_array() && !rows.empty() ? ChartTables::ReadRowsOf(key, rows) : ReadRows();
}

// The map is filled before the thread starts, and the thread touches only its own promises, so the
// map needs no lock.
void SavedCharts::ReadAhead(FileIds copies) {
    std::vector<std::promise<ReadRows>> read(copies.size());
    charts.clear();
    for (size_t i = 0; i < copies.size(); ++i) charts[copies[i].first] = read[i].get_future();
    reader = std::jthread([copies = std::move(copies), read = std::move(read)](std::stop_token ends) mutable {
        // A stop takes effect between two copies; one already begun is read to its end.
        for (size_t i = 0; i < copies.size() && !ends.stop_requested(); ++i)
            read[i].set_value(ReadCopy(copies[i].first, copies[i].second));
    });
}

// When the clock is driven by hand a run has to repeat itself, whatever the threads do: Take waits then.
bool SavedCharts::IsRead(const std::string& key) const {
    return clock.IsDrivenByHand() ||
           charts.at(key).wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

// Waits for the reader if need be. The entry leaves the map, so a key can be taken only once.
ReadRows SavedCharts::Take(const std::string& key) {
    return charts.extract(key).mapped().get();
}

}  // namespace lamp
