#pragma once
#include "lampwright/data/charts/ChartTables.h"

namespace lamp {

// How the rows of one class are read: empty their container, store row by row, finish.
struct RowsOf {
    RowReader (*columns)();
    std::unique_ptr<ChartRow> (*make)();
    void (*clear)(ChartTables&);
    CellFault (*store)(ChartTables&, const ChartRow&);
    void (*finish)(ChartTables&) = nullptr;
    void (*choose)(ChartRow&) = nullptr;  // what chance decides of a row, before it is stored
};

// A chart and the classes that read it.
struct ChartEntry {
    std::string key;
    std::vector<RowsOf> classes;
};

// Every chart of the backend, in the order in which they are loaded.
const std::vector<ChartEntry>& ChartCatalogue();

}  // namespace lamp
