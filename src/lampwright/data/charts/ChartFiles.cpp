/*
 * Loads the charts key by key in the order of ChartKeys; a key whose CSV yields no JSON array is
 * skipped.
 */
#include "lampwright/data/charts/ChartFiles.h"

#include "services/Csv.h"

namespace lamp {

void ReadChartFolder(ChartTables& tables, const std::filesystem::path& folder,
                     const ChartTables::FaultReport& report) {
    for (const std::string& key : ChartTables::ChartKeys())
        if (const Json rows = ReadCsv(folder / (key + ".csv")); rows.is_array())
            tables.ReadChart(key, rows, report);
}

}  // namespace lamp
