#pragma once
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

// What the rows of all items begin with. The kind of an item is not a cell: each row class sets it.
struct CItemDataBase : CChartDataBase {
    lamp::ItemType ItemType = lamp::ItemType::None;
    GradeType Grade{};
    std::string Icon, Resource;
    int Sort = 0;

    static void Describe(ColumnsOf<CItemDataBase> columns);
};

}  // namespace lamp
