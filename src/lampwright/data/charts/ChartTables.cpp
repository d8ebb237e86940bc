#include "lampwright/data/charts/ChartTables.h"

#include <algorithm>

#include "lampwright/data/charts/ChartCatalogue.h"

namespace lamp {

bool ChartTables::ReadChart(const std::string& key, const Json& rows, const FaultReport& report) {
    const auto& charts = ChartCatalogue();
    const auto chart = std::ranges::find(charts, key, &ChartEntry::key);
    if (chart == charts.end()) return false;
    chart->read(*this, rows, report);
    return true;
}

const std::vector<std::string>& ChartTables::ChartKeys() {
    static const std::vector<std::string> keys = [] {
        std::vector<std::string> names;
        for (const ChartEntry& chart : ChartCatalogue()) names.push_back(chart.key);
        return names;
    }();
    return keys;
}

int ChartTables::LastStageId() const {
    const List<CStageData>* last = nullptr;
    for (const auto& [world, stages] : DicStageDataList) last = &stages;
    return last ? last->back()->Stage_Id : 0;
}

}  // namespace lamp
