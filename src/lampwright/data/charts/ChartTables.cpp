#include "lampwright/data/charts/ChartTables.h"

#include <algorithm>

#include "lampwright/data/charts/ChartCatalogue.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

bool ChartTables::ReadChart(const std::string& key, const Json& rows, const FaultReport& report) {
    const auto& charts = ChartCatalogue();
    const auto chart = std::ranges::find(charts, key, &ChartEntry::key);
    if (chart == charts.end()) return false;
    if (const auto old = this->rows.extract(key)) replaced.push_back(std::move(old.mapped()));
    for (const RowsOf& each : chart->classes) {
        each.clear(*this);
        RowReader reader = each.columns();
        for (size_t i = 0; i < rows.size(); ++i) {
            auto row = each.make();
            CellFault fault = reader.Read(*row, rows[i]);
            if (!fault) fault = each.store(*this, *Keep(std::move(row), key));
            if (fault) report(key, "row " + ToText(i + 1) + ": " + *fault);
        }
        if (each.finish) each.finish(*this);
    }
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
