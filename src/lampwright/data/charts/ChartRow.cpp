/*
 * Reads the three columns common to chart rows, named like their fields.
 */
#include "lampwright/data/charts/ChartRow.h"

namespace lamp {

void CChartDataBase::Describe(ColumnsOf<CChartDataBase> columns) {
    READ(Data_Id, TextCode_Name, TextCode_Desc)
}

}  // namespace lamp
