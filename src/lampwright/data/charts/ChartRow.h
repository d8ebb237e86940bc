#pragma once
#include <string>
#include <vector>

#include "lampwright/data/charts/Columns.h"

namespace lamp {

// Whether something is on offer.
enum class OpenType { Close = 0, Open = 1 };

// What nearly every row of a chart has. A list that a row leaves out is empty; one with an empty cell holds
// one 0.
struct CChartDataBase : ChartRow {
    int Data_Id = 0;
    std::string TextCode_Name, TextCode_Desc;  // keys of the string chart

    static void Describe(ColumnsOf<CChartDataBase> columns);
};

}  // namespace lamp
