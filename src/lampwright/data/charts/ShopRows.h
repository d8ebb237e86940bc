#pragma once
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/types/StoreTypes.h"

namespace lamp {

// Rows of the charts of shops and summons.

struct CShopItemData : CItemDataBase {
    ShopType Shop_Type{};
    OpenType Open{};
    PriceType Price_Type{};
    int Price_Type_Id = 0;  // goods to pay with
    double Price_Value = 0;
    PurchaseLimitType Purchase_Limit_Type{};
    int Purchase_Limit_Value = 0;
    std::vector<int> Reward_Item_Ids;
    std::vector<double> Reward_Item_Values;
    std::string Product_Name;  // the store's id
    std::string Version;       // of the application; empty: any

    static void Describe(ColumnsOf<CShopItemData> columns);
};
inline constexpr ListOf<CShopItemData> ShopItemDataList;
struct CEventShopData : CShopItemData {};
inline constexpr ListOf<CEventShopData> EventShopDataList;
struct CPartnerShopData : CShopItemData {};
inline constexpr ListOf<CPartnerShopData> PartnerShopDataList;

// A package that is offered for a while once something has happened.
struct CSuddenShopData : CChartDataBase {
    ShopType Shop_Type{};
    float Limit_Time = 0;  // seconds
    SuddenShopOpenType Open_Type{};
    std::vector<int> Open_Data_Ids;  // what must have happened
    std::string Icon;

    static void Describe(ColumnsOf<CSuddenShopData> columns);
};
inline constexpr ListOf<CSuddenShopData> SuddenShopDataList;

struct CSummonData : CChartDataBase {
    int Summon_Id = 0;  // also its Data_Id
    SummonType Summon_Type{};
    int Summon_Level = 0;
    int Exp = 0, Start_Exp = 0;
    std::string Reward_Type;
    int Reward_Id = 0;
    double Reward_Value = 0;
    std::vector<int> Repeat_Reward_Ids;
    std::vector<double> Repeat_Reward_Values;

    static void Describe(ColumnsOf<CSummonData> columns);
};
inline constexpr ListOf<CSummonData> SummonDataList;

struct CSummonRateData : CChartDataBase {
    int SummonRate_Id = 0;  // also its Data_Id
    SummonType Summon_Type{};
    std::vector<float> SummonRate;  // of grade D to SS

    static void Describe(ColumnsOf<CSummonRateData> columns);
};
inline constexpr ListOf<CSummonRateData> SummonRateDataList;

}  // namespace lamp
