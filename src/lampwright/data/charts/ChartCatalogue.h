#pragma once
#include "lampwright/data/charts/ChartTables.h"

namespace lamp {

// A chart and how its rows come into the tables.
struct ChartEntry {
    using Reader = std::function<void(ChartTables&, const Json& rows, const ChartTables::FaultReport&)>;

    std::string key;
    Reader read;
};

// Every chart of the backend, in the order in which they are loaded.
const std::vector<ChartEntry>& ChartCatalogue();

}  // namespace lamp
