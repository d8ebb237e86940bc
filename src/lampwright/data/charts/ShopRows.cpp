/*
 * Lists the chart columns that fill the rows of shops, sudden offers and summons. Each Describe
 * starts with that of its base, then adds its own columns and, for some rows, a last step that
 * sets members from code. Event and partner shop rows inherit the Describe of CShopItemData.
 */
#include "lampwright/data/charts/ShopRows.h"

namespace lamp {

// The row's member ItemType hides the enum of that name, hence the lamp:: before it.
void CShopItemData::Describe(ColumnsOf<CShopItemData> columns) {
    CItemDataBase::Describe(columns);
    READ(Shop_Type, Open, Price_Type, Price_Type_Id, Price_Value, Purchase_Limit_Type, Purchase_Limit_Value)
    READ(Reward_Item_Ids, Reward_Item_Values, Product_Name, Version)
    columns.Then([](CShopItemData& row) { row.ItemType = lamp::ItemType::ShopItem; });
}

void CSuddenShopData::Describe(ColumnsOf<CSuddenShopData> columns) {
    CChartDataBase::Describe(columns);
    READ(Shop_Type, Limit_Time, Open_Type, Icon)
    READ_IF_PRESENT(Open_Data_Ids)
}

// Data_Id is copied from Summon_Id, so the copy has to follow the reading of that cell.
void CSummonData::Describe(ColumnsOf<CSummonData> columns) {
    CChartDataBase::Describe(columns);
    READ(Summon_Id, Summon_Type, Summon_Level, Exp, Start_Exp, Reward_Type, Reward_Id, Reward_Value)
    READ_IF_PRESENT(Repeat_Reward_Ids, Repeat_Reward_Values)
    columns.Then([](CSummonData& row) { row.Data_Id = row.Summon_Id; });
}

void CSummonRateData::Describe(ColumnsOf<CSummonRateData> columns) {
    CChartDataBase::Describe(columns);
    READ(SummonRate_Id, Summon_Type, SummonRate)
    columns.Then([](CSummonRateData& row) { row.Data_Id = row.SummonRate_Id; });
}

}  // namespace lamp
