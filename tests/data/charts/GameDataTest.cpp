#include <gtest/gtest.h>

#include <set>

#include "lampwright/data/charts/ChartFiles.h"
#include "lampwright/data/charts/SystemRows.h"

namespace lamp {

static const std::filesystem::path gameData = "gamedata/charts";

// A designer's check: one line for each row that the game would refuse.
TEST(GameData, LoadsWithoutAFailedRow) {
    ChartTables tables;
    ReadChartFolder(tables, gameData, [](const std::string& chart, const std::string& fault) {
        ADD_FAILURE() << chart << ".csv, " << fault;
    });
    EXPECT_FALSE(tables.Table(SystemDataList).empty()) << "no chart was read from " << gameData;
}

TEST(GameData, EveryFileIsAChart) {
    std::set<std::string> known(ChartTables::ChartKeys().begin(), ChartTables::ChartKeys().end());
    known.insert({"ServerChart", "WhiteListChart"});  // read by their plain names
    for (const auto& entry : std::filesystem::directory_iterator(gameData))
        EXPECT_TRUE(known.contains(entry.path().stem().string())) << entry.path();
}

}  // namespace lamp
