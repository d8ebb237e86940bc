#include "lampwright/data/charts/SavedCharts.h"

#include "services/Operations.h"

namespace lamp {

static Json ReadRows(const std::string& fileId) {
    Json rows = Json::parse(ReadSavedChart(fileId), nullptr, false);
    return rows.is_object() && rows.contains("rows") ? Json(std::move(rows["rows"])) : rows;
}

void SavedCharts::ReadAhead(std::vector<std::string> fileIds) {
    charts.clear();
    std::vector<std::promise<Json>> read(fileIds.size());
    for (size_t i = 0; i < fileIds.size(); ++i) charts[fileIds[i]] = read[i].get_future();
    reader =
        std::jthread([fileIds = std::move(fileIds), read = std::move(read)](std::stop_token ends) mutable {
            for (size_t i = 0; i < fileIds.size() && !ends.stop_requested(); ++i)
                read[i].set_value(ReadRows(fileIds[i]));
        });
}

Json SavedCharts::Take(const std::string& fileId) {
    const auto chart = charts.find(fileId);
    return chart == charts.end() ? ReadRows(fileId) : charts.extract(chart).mapped().get();
}

}  // namespace lamp
