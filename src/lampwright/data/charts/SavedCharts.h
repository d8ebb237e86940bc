#pragma once
#include <future>
#include <thread>

#include "lampwright/data/charts/ChartTables.h"

namespace lamp {

// The saved copies of the charts. Their rows are read beside the game, in the order in which it will want
// them.
class SavedCharts {
 public:
    using FileIds = std::vector<std::pair<std::string, std::string>>;  // with the chart's key before each

    void ReadAhead(FileIds copies);
    bool IsRead(const std::string& key) const;
    ReadRows Take(const std::string& key);  // none when the copy is damaged

 private:
    std::map<std::string, std::future<ReadRows>> charts;
    std::jthread reader;
};

}  // namespace lamp
