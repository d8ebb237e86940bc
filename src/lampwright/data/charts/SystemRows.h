#pragma once
#include "lampwright/data/charts/ChartRow.h"

namespace lamp {

struct CStringData : CChartDataBase {
    std::string String_Id;
    std::string Kr, Eng, JP, CN;

    static void Describe(ColumnsOf<CStringData> columns);
};

// A tunable and its value as text.
struct CSystemData : CChartDataBase {
    std::string System, Value;

    static void Describe(ColumnsOf<CSystemData> columns);
};

struct CServerData : CChartDataBase {
    int Server = 0;
    OpenType Open{};

    static void Describe(ColumnsOf<CServerData> columns);
};

}  // namespace lamp
