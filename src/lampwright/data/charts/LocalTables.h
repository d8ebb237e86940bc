#pragma once
#include "lampwright/data/charts/ChartTables.h"

namespace lamp {

// The small tables that ship with the game: a header line, then cells by position. Nothing is quoted; lists
// are separated by "|".
class CSVLoader {
 public:
    using Lines = std::vector<std::vector<std::string>>;

    // Every line that is not blank, the header included; none, with a line in the log, when there is no such
    // table.
    static std::optional<Lines> Load(const std::string& name, const std::string& folder = "Chart");

    // Replaces the rows of all seven tables. One that is missing keeps its rows, one with a bad cell stays
    // empty; the log names table and line.
    static void LoadAll(ChartTables& tables, const std::string& folder = "Chart");
};

}  // namespace lamp
