/*
 * Lists the columns that fill the rows of texts, tunables and servers.
 */
#include "lampwright/data/charts/SystemRows.h"

namespace lamp {

void CStringData::Describe(ColumnsOf<CStringData> columns) {
    CChartDataBase::Describe(columns);
    columns.Cell("String_Id", [](CStringData& row, CellView cell) -> CellFault {
        // A missing String_Id is a fault, since texts are looked up by it. A cell that is there
        // but empty passes this test.
        if (!cell) return "is missing";
        row.String_Id = *cell;
        return {};
    });
    READ(Kr, Eng, JP, CN)
}

void CSystemData::Describe(ColumnsOf<CSystemData> columns) {
    CChartDataBase::Describe(columns);
    READ(System, Value)
}

void CServerData::Describe(ColumnsOf<CServerData> columns) {
    CChartDataBase::Describe(columns);
    READ(Server, Open)
}

}  // namespace lamp
