#pragma once
#include <filesystem>

#include "lampwright/data/charts/ChartTables.h"

namespace lamp {

// Charts read straight from their CSV files, without a backend: for tests and tools.

// Every chart of the catalogue that has a file in this folder, called like its key.
void ReadChartFolder(ChartTables& tables, const std::filesystem::path& folder,
                     const ChartTables::FaultReport& report);

}  // namespace lamp
