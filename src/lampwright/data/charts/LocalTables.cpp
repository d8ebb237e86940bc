/*
 * Loads the tables that ship as assets into the chart tables. Load cuts a text into lines and
 * cells, NamedCells puts column names to the cells, and LoadTable passes them through the same
 * kind of row description that other charts use. LoadAll holds the column order of each table.
 */
#include "lampwright/data/charts/LocalTables.h"

#include "engine/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/LocalRows.h"

namespace lamp {

std::optional<CSVLoader::Lines> CSVLoader::Load(const std::string& name, const std::string& folder) {
    const std::optional<std::string> text = assets.Text(folder + "/" + name);
    if (!text) {
        log.Error("CSVLoader: " + name + " not found");
        return {};
    }
    Lines lines;
    // A Windows line end becomes two breaks, and the empty line between them is dropped with the
    // other blank ones. Line numbers therefore count only lines with text.
    for (const std::string& line : Split(Replaced(*text, "\r", "\n"), "\n"))
        if (!Trimmed(line).empty()) lines.push_back(Split(line, ","));
    return lines;
}

// The cells of a line under the names of its row class's columns. A missing cell is missing there too.
static Json NamedCells(const std::vector<std::string>& columns, const std::vector<std::string>& cells) {
    Json row = Json::object();
    // Stops at the shorter side: cells beyond the last name are ignored.
    for (size_t i = 0; i < std::min(columns.size(), cells.size()); ++i) row[columns[i]] = cells[i];
    return row;
}

template <class Row>
static void LoadTable(ChartTables& tables, const std::string& folder, const std::string& name,
                      const std::string& columns, ListOf<Row> list) {
    const std::optional<CSVLoader::Lines> lines = CSVLoader::Load(name, folder);
    // Has to come before the clearing, or a missing table would lose its rows.
    if (!lines) return;

    RowList<Row>& rows = tables.Table(list);
    rows.clear();
    const std::vector<std::string> columnNames = Split(columns, " ");
    RowReader reader = RowReader::Of<Row>();
    for (size_t i = 1; i < lines->size(); ++i) {
        auto row = std::make_unique<Row>();
        if (const CellFault fault = reader.Read(*row, NamedCells(columnNames, (*lines)[i]))) {
            log.Error(folder + "/" + name + ", row " + ToText(i) + ": " + *fault);
            // Rows already added are dropped from the list as well, so no half-read table remains.
            rows.clear();
            return;
        }
        // The tables take over ownership; the list only refers to the row.
        rows.push_back(tables.Keep(std::move(row)));
    }
}

void CSVLoader::LoadAll(ChartTables& tables, const std::string& folder) {
    static const std::string enhancement =
        "StatPoint_Id Stat_Type Upgrade_Value Upgrade_Goods_Id Upgrade_Increase_Value Default_Level "
        "Max_Level";
    LoadTable(tables, folder, "AdBuffData", "Adbuff_Id TextCode_Name Stat_Id Stat_Value Buff_Time Icon",
              AdBuffDataList);
    LoadTable(tables, folder, "GiftData",
              "Gift_Id TextCode_Name TextCode_Desc Gift_Index Gift_Type Reward_Ids Reward_Values",
              GiftDataList);
    LoadTable(tables, folder, "AttendanceData",
              "Attendance_Id Attendance_Index Attendance_Type Reward_Ids Reward_Values", AttendanceDataList);
    LoadTable(tables, folder, "EventChooData",
              "Playtime_Id Target_Event_Id PlayTime Reward_Ids Reward_Values", EventChooDataList);
    LoadTable(tables, folder, "TakeWalkStringData", "TakeWalkString_Id Event_String_Slot_Type String_Key",
              TakeWalkStringList);
    LoadTable(tables, folder, "EssenceStatData", enhancement, EssenceStatDataList);
    LoadTable(tables, folder, "CloverStatData", enhancement, CloverStatDataList);
}

}  // namespace lamp
