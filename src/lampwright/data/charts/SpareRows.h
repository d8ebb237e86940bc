#pragma once
#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

// Rows that stand in no chart yet.

// One kind alone of what the suit chart mixes.
struct CCapItemData : CEquipItemData {
    static void Describe(ColumnsOf<CCapItemData> columns);
};
struct CGloveItemData : CEquipItemData {
    static void Describe(ColumnsOf<CGloveItemData> columns);
};
struct CShoesItemData : CEquipItemData {
    static void Describe(ColumnsOf<CShoesItemData> columns);
};

struct CChallengeData : CChartDataBase {
    int Challenge_Id = 0;  // also its Data_Id
    int World_Type = 0;
    std::string World_Resource;

    static void Describe(ColumnsOf<CChallengeData> columns);
};

}  // namespace lamp
