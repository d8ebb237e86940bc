#pragma once
#include "lampwright/data/charts/ChartTables.h"
#include "lampwright/data/charts/ItemRow.h"

namespace lamp {

// Rows of the charts of items: goods, equipment, accessories, boxes and partners.

// Lists of one stat each stand side by side: ids, values, and what each level adds.
struct CEquipItemData : CItemDataBase {
    lamp::EquipItemType EquipItemType = lamp::EquipItemType::None;
    int Concept_Type = 0;  // 0: none
    int Tier = 0;
    std::vector<int> EquipStat_Ids;  // StatusType numbers, given while equipped
    std::vector<double> EquipStat_Values, EquipStat_Upgrade_Values;
    int HaveStat_Id = 0;  // given while owned
    double HaveStat_Value = 0, HaveStat_Upgrade_Value = 0;
    int LevelUp_Item_Id = 0;
    double LevelUp_Item_Value = 0, LevelUp_Item_Increase_Value = 0;
    std::string SkinName;

    static void Describe(ColumnsOf<CEquipItemData> columns);
};

// What weapons and armour have in common.
struct CCombinableItemData : CEquipItemData {
    int Awakening_HaveStat_Id = 0;
    double Awakening_HaveStat_Value = 0;
    int Awakening_HaveStat_2_Id = 0;
    std::vector<double> Awakening_HaveStat_2_Values;  // of awakening level 1 to 4
    double Combine_Count = 0;                         // copies that one combination takes
    int Combine_Result = 0;
    int Gain_Skill_Id = 0;
    int NeedGrade_Id = 0;  // character grade; 0: none

    static void Describe(ColumnsOf<CCombinableItemData> columns);
};
struct CWeaponItemData : CCombinableItemData {
    static void Describe(ColumnsOf<CWeaponItemData> columns);
};
inline constexpr ListOf<CWeaponItemData> WeaponItemDataList;

struct CArmorItemData : CCombinableItemData {
    static void Describe(ColumnsOf<CArmorItemData> columns);
};
inline constexpr ListOf<CArmorItemData> ArmorItemDataList;

// Caps, gloves and shoes.
struct CSuitItemData : CEquipItemData {
    static void Describe(ColumnsOf<CSuitItemData> columns);
};
inline constexpr ListOf<CSuitItemData> SuitItemDataList;

struct CSuitSetData : CEquipItemData {
    std::vector<int> Item_Id;  // its cap, gloves and shoes
    int Armor_Id = 0;
    std::vector<int> HaveStat_Ids;
    std::vector<double> HaveStat_Values, HaveStat_Upgrade_Values;
    int Acquired_Goods = 0;
    int Acquired_Tower = 0;  // floor to clear first
    int Max_Level = 0;

    static void Describe(ColumnsOf<CSuitSetData> columns);
};
inline constexpr ListOf<CSuitSetData> SuitSetDataList;

struct CAuraItemData : CEquipItemData {
    int Start_Level = 0, Max_Level = 0;

    static void Describe(ColumnsOf<CAuraItemData> columns);
};
inline constexpr ListOf<CAuraItemData> AuraItemDataList;

struct CWingItemData : CEquipItemData {
    int Gain_Stage_Id = 0;
    int Max_Level = 0;
    int LevelStat_Id = 0, LevelStat_LevelCap = 0;  // a stat that grows once every so many levels
    double LevelStat_Value = 0, LevelStat_Increase_Value = 0;

    static void Describe(ColumnsOf<CWingItemData> columns);
};
inline constexpr ListOf<CWingItemData> WingItemDataList;

struct CCostumeItemData : CEquipItemData {
    std::vector<int> HaveStat_Ids;
    std::vector<double> HaveStat_Values, HaveStat_Upgrade_Values;
    int Max_Level = 0;
    int Acquired_Goods_Id = 0;
    double Acquired_Goods = 0;
    std::vector<int> Costume_Ids;  // its looks
    bool Event_Costume = false;

    static void Describe(ColumnsOf<CCostumeItemData> columns);
};
inline constexpr ListOf<CCostumeItemData> CostumeItemDataList;

struct CGoodsData : CItemDataBase {
    std::string TextCode_Desc_2;
    std::string Key;  // names the goods in the player's record
    int Goods_Sort = 0;

    static void Describe(ColumnsOf<CGoodsData> columns);
};
inline constexpr KeyedOf<int, CGoodsData> DicGoodsData;
inline RowList<CGoodsData> GoodsDataList() {
    return ValuesOf(DicGoodsData());
}

struct CGoodsBoxData : CItemDataBase {
    std::string Key;
    std::vector<int> Reward_Ids;
    std::vector<double> Reward_Values;

    static void Describe(ColumnsOf<CGoodsBoxData> columns);
};
inline constexpr ListOf<CGoodsBoxData> GoodsBoxDataList;

// A box that yields one of its items by chance.
struct CGotchaItemData : CItemDataBase {
    std::vector<int> Gotcha_Ids;
    std::vector<float> Gotcha_Percent;  // fractions of 1
    double Value = 0;

    static void Describe(ColumnsOf<CGotchaItemData> columns);
};
inline constexpr ListOf<CGotchaItemData> GotchaItemDataList;

// What excavated finds and decorations have in common: one stat and its price.
struct CLevelUpItemData : CItemDataBase {
    int HaveStat_Id = 0;
    double HaveStat_Value = 0, HaveStat_Upgrade_Value = 0;
    int Max_Level = 0;
    int LevelUp_Item_Id = 0;
    double LevelUp_Item_Value = 0, LevelUp_Item_Increase_Value = 0;

    static void Describe(ColumnsOf<CLevelUpItemData> columns);
};
struct CGogoItemData : CLevelUpItemData {
    static void Describe(ColumnsOf<CGogoItemData> columns);
};
inline constexpr ListOf<CGogoItemData> GogoItemDataList;

struct CDecoItemData : CLevelUpItemData {
    static void Describe(ColumnsOf<CDecoItemData> columns);
};
inline constexpr ListOf<CDecoItemData> DecoItemDataList;

struct CAtlasStatData : CItemDataBase {
    int HaveStat_1_Id = 0;
    float HaveStat_1_Value = 0, HaveStat_1_Upgrade_Value = 0;
    int LevelUp_Item_Id = 0;
    float LevelUp_Item_Value = 0, LevelUp_Item_Increase_Value = 0;
    int Max_Level = 0;

    static void Describe(ColumnsOf<CAtlasStatData> columns);
};
inline constexpr ListOf<CAtlasStatData> AtlasStatDataList;

struct CAccItemData : CItemDataBase {
    AccItemType Acc_Type{};
    int Max_Level = 0;
    std::vector<int> EquipStats;
    std::vector<double> EquipStat_Value, EquipStat_Upgrade_Value;
    int LevelUp_Item_Id = 0;
    double LevelUp_Item_Value = 0, LevelUp_Item_Increase_Value = 0;
    double Decomposition = 0;

    static void Describe(ColumnsOf<CAccItemData> columns);
};
inline constexpr ListOf<CAccItemData> AccItemDataList;

struct CAccStatData : CChartDataBase {
    int Stat_Id = 0;
    std::vector<double> EquipStat_Values;  // of grade D to SS

    static void Describe(ColumnsOf<CAccStatData> columns);
};
inline constexpr ListOf<CAccStatData> AccStatDataList;

struct CPartnerData : CChartDataBase {
    GradeType Grade{};
    std::vector<int> EquipStat_Ids;  // three, of which only the first is used
    std::vector<double> EquipStat_Values, EquipStat_Upgrade_Values;
    int HaveStat_Id = 0;
    double HaveStat_Value = 0, HaveStat_Upgrade_Value = 0;
    int Awakening_HaveStat_Id = 0;
    double Awakening_HaveStat_Value = 0;
    int Awakening_HaveStat_2_Id = 0;
    std::vector<double> Awakening_HaveStat_2_Values;                        // of awakening level 1 to 4
    double Partner_StatCopy_Value = 0, Partner_StatCopy_Upgrade_Value = 0;  // its share of the hero's stats
    int LevelUp_Item_Id = 0;
    double LevelUp_Item_Value = 0, LevelUp_Item_Increase_Value = 0;
    std::string Icon, Resource, SkinName;

    static void Describe(ColumnsOf<CPartnerData> columns);
};
inline constexpr ListOf<CPartnerData> PartnerDataList;

struct CWingRateData : CChartDataBase {
    int Wing_Level_Id = 0;
    float Default_Rate = 0, Fail_Increase_Percent = 0;

    static void Describe(ColumnsOf<CWingRateData> columns);
};
inline constexpr ListOf<CWingRateData> WingRateDataList;

// For one awakening level of skills, weapons, armour and partners: the highest level, what it takes to get
// there, and the slots it opens. Each of the four lists that hold these rows is used for its own kind.
struct CAwakeningLevelDataBase : CChartDataBase {
    int Skill_Awakening_Level = 0, Skill_Max_Level = 0;
    double Skill_Need_Value = 0;
    int Skill_Awakening_Slot = 0;
    int Weapon_Awakening_Level = 0, Weapon_Max_Level = 0;
    double Weapon_Need_Value = 0;
    int Weapon_Awakening_Slot = 0;
    int Armor_Awakening_Level = 0, Armor_Max_Level = 0;
    double Armor_Need_Value = 0;
    int Armor_Awakening_Slot = 0;
    int Partner_Awakening_Level = 0, Partner_Max_Level = 0;
    double Partner_Need_Value = 0;
    int Partner_Awakening_Slot = 0;

    static void Describe(ColumnsOf<CAwakeningLevelDataBase> columns);
};
struct CSkillLevelData : CAwakeningLevelDataBase {};
inline constexpr ListOf<CSkillLevelData> SkillLevelDataList;
struct CWeaponLevelData : CAwakeningLevelDataBase {};
inline constexpr ListOf<CWeaponLevelData> WeaponLevelDataList;
struct CArmorLevelData : CAwakeningLevelDataBase {};
inline constexpr ListOf<CArmorLevelData> ArmorLevelDataList;
struct CPartnerLevelData : CAwakeningLevelDataBase {};
inline constexpr ListOf<CPartnerLevelData> PartnerLevelDataList;

}  // namespace lamp
