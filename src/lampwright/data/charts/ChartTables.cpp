/*
 * Turns the JSON rows of a chart into typed objects and files them in the tables. ReadRowsOf
 * touches no instance and only builds objects with their faults; StoreChart then takes them over
 * and changes the tables through the functions of the catalogue entry. Both walk the classes of a
 * chart in the same order, which is how lists and classes are matched.
 */
#include "lampwright/data/charts/ChartTables.h"

#include <algorithm>

#include "lampwright/data/charts/ChartCatalogue.h"

namespace lamp {

static const std::vector<RowsOf>& ClassesOf(const std::string& key) {
    static const std::vector<RowsOf> none;
    const auto& charts = ChartCatalogue();
    const auto chart = std::ranges::find(charts, key, &ChartEntry::key);
    return chart == charts.end() ? none : chart->classes;
}

bool ChartTables::ReadChart(const std::string& key, const Json& rows, const FaultReport& report) {
    return StoreChart(key, ReadRowsOf(key, rows), report);
}

ReadRows ChartTables::ReadRowsOf(const std::string& key, const Json& rows) {
    ReadRows read;
    for (const RowsOf& each : ClassesOf(key)) {
        RowReader reader = each.columns();
        // Added before any check, so that each class has its list even when it has no rows.
        auto& ofClass = read.emplace_back();
        // All its numbers would be 0, and what the player owns of such a chart be gone.
        if (!rows.empty() && !reader.KnowsAnyOf(*rows.begin())) {
            ofClass.emplace_back(each.make(),
                                 "has none of the columns: is the table separated by commas, in UTF-8?");
            continue;
        }
        for (const Json& cells : rows) {
            auto& [row, fault] = ofClass.emplace_back(each.make(), CellFault());
            fault = reader.Read(*row, cells);
        }
    }
    return read;
}

bool ChartTables::StoreChart(const std::string& key, ReadRows read, const FaultReport& report) {
    // Only a key without classes gives no lists at all. An empty JSON array still gives one per
    // class, so it clears the chart and returns true.
    if (read.empty()) return false;
    // Has to happen before Keep, which would otherwise add the new rows to the old ones.
    if (const auto old = rows.extract(key)) replaced.push_back(std::move(old.mapped()));
    auto ofClass = read.begin();
    for (const RowsOf& each : ClassesOf(key)) {
        each.clear(*this);
        int number = 0;
        for (auto& [row, fault] : *ofClass++) {
            // Counts faulty rows too, so that the number reported is the position in the JSON
            // array, from 1.
            ++number;
            if (!fault && each.choose) each.choose(*row);
            // The row gets its owner before store sees it, as the tables hold plain pointers.
            if (!fault) fault = each.store(*this, *Keep(std::move(row), key));
            if (fault) report(key, "row " + ToText(number) + ": " + *fault);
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

}  // namespace lamp
