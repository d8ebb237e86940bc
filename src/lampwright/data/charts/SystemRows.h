/*
 * Declares the rows of texts, tunables and servers, with the handles that reach them. Texts are
 * keyed by a string, the other two are plain lists.
 */
#pragma once
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/charts/ChartTables.h"

namespace lamp {

struct CStringData : CChartDataBase {
    std::string String_Id;
    std::string Kr, Eng, JP, CN;

    static void Describe(ColumnsOf<CStringData> columns);
};
// Holds pointers, so the rows have to outlive the map. Being a struct and not an alias gives it a
// type of its own for Charted.
struct CLocalStrings : SlotMap<std::string, const CStringData*> {};
inline constexpr Charted<CLocalStrings> DicLocalStringData;        // the built-in texts
inline constexpr KeyedOf<std::string, CStringData> DicStringData;  // these, and the chart's

// A tunable and its value as text.
struct CSystemData : CChartDataBase {
    // Value stays text because its type depends on the tunable; SystemScriptableData::SetData
    // parses it.
    std::string System, Value;

    static void Describe(ColumnsOf<CSystemData> columns);
};
inline constexpr ListOf<CSystemData> SystemDataList;

struct CServerData : CChartDataBase {
    int Server = 0;
    OpenType Open{};

    static void Describe(ColumnsOf<CServerData> columns);
};
inline constexpr ListOf<CServerData> ServerDataList;

}  // namespace lamp
