/*
 * Puts the chart folder through the game's own reader and then holds it to stricter rules. Rows go
 * through the reader first, which reports faults by callback. The raw cells are then read again as
 * text and checked with the columns that the row classes declare, and last the file names are
 * compared with the known charts.
 */
#include <gtest/gtest.h>

#include <set>

#include "lampwright/data/charts/ChartCatalogue.h"
#include "lampwright/data/charts/ChartFiles.h"
#include "lampwright/data/charts/SystemRows.h"
#include "services/Csv.h"

namespace lamp {

// A relative path, so the tests must be started from the directory that holds gamedata.
static const std::filesystem::path gameData = "gamedata/charts";

// A designer's check: one line for each row that the game would refuse.
TEST(GameData, LoadsWithoutAFailedRow) {
    ChartTables tables;
    // The failure is not fatal, so one run lists the faults of the whole folder.
    ReadChartFolder(tables, gameData, [](const std::string& chart, const std::string& fault) {
        ADD_FAILURE() << chart << ".csv, " << fault;
    });
    EXPECT_FALSE(tables.Table(SystemDataList).empty()) << "no chart was read from " << gameData;
}

// What the game reads as 0 without a word: a decimal comma, an empty cell, a column whose name was changed.
TEST(GameData, EveryNumberIsOneAndEveryColumnIsRead) {
    for (const ChartEntry& chart : ChartCatalogue()) {
        const Json rows = ReadCsv(gameData / (chart.key + ".csv"));
        // Fatal, because rows[0] is used below as the list of column names.
        ASSERT_FALSE(rows.empty()) << chart.key;
        EXPECT_NO_THROW(rows.dump()) << chart.key << ".csv is not saved as UTF-8";
        // Starts with the columns of the first row. Several classes may share a chart, so what is
        // left is judged only after the last of them has struck out its own.
        std::set<std::string> unread;
        for (const auto& [name, cell] : rows[0].items()) unread.insert(name);
        for (const RowsOf& each : chart.classes) {
            const RowReader reader = each.columns();
            for (const ChartColumn& column : reader.Columns()) {
                unread.erase(column.name);
                if (!column.check || !rows[0].contains(column.name)) continue;
                for (size_t row = 0; row < rows.size(); ++row) {
                    const std::string cell = rows[row].value(column.name, "");
                    if (cell.empty() && column.mayBeEmpty) continue;
                    if (const CellFault fault = column.check(cell))
                        ADD_FAILURE() << chart.key << ".csv, row " << row + 1 << ": column " << column.name
                                      << ' ' << *fault;
                }
            }
        }
        unread.erase("ItemType");
        for (const std::string& column : unread)
            ADD_FAILURE() << chart.key << ".csv: nothing reads column \"" << column << '"';
    }
}

TEST(GameData, EveryFileIsAChart) {
    std::set<std::string> known(ChartTables::ChartKeys().begin(), ChartTables::ChartKeys().end());
    known.insert({"ServerChart", "WhiteListChart"});  // read by their plain names
    for (const auto& entry : std::filesystem::directory_iterator(gameData))
        EXPECT_TRUE(known.contains(entry.path().stem().string())) << entry.path();
}

}  // namespace lamp
