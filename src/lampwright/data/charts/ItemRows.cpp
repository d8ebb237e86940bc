/*
 * Tells, for each row class of the item charts, which columns fill which fields and which steps
 * then finish the row. Each Describe first calls that of its base class, so a weapon row gathers
 * the columns of chart row, item, equipment and combinable item in turn. ColumnsOf is passed by
 * value, yet all these calls add to one description, so it acts as a handle. Steps given to Then
 * work on the row's fields and stand after the columns they use. SetKind writes a fixed kind,
 * while suit rows take theirs from a cell.
 */
#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

// Higher grades stand behind lower ones, whatever their ids.
static void SortByGrade(CItemDataBase& row) {
    // Replaces the Sort read from the chart. With id 12 and a grade numbered 2 the result is
    // 20012, which stands before 30005, id 5 of grade 3. This holds as long as the ids within a
    // list differ by less than 10000. The factor is a double, so the sum cannot overflow an int
    // before ToInt converts it.
    row.Sort = ToInt(row.Data_Id + static_cast<int>(row.Grade) * 10000.0);
}

void CItemDataBase::Describe(ColumnsOf<CItemDataBase> columns) {
    CChartDataBase::Describe(columns);
    READ(Icon, Grade, Resource, Sort)
}

void CEquipItemData::Describe(ColumnsOf<CEquipItemData> columns) {
    CItemDataBase::Describe(columns);
    READ(Concept_Type, Tier, HaveStat_Id, HaveStat_Value, HaveStat_Upgrade_Value)
    READ(LevelUp_Item_Id, LevelUp_Item_Value, LevelUp_Item_Increase_Value, SkinName)
}

// The three lists belong together by index, so they are described with the same count. That count
// is the number of stats the chart has columns for: 3 for weapons and armour, 4 for suit sets and
// auras.
static void DescribeEquipStats(ColumnsOf<CEquipItemData> columns, int count) {
    columns.ReadElements(Numbered("EquipStat_{}_Id", count), &CEquipItemData::EquipStat_Ids);
    columns.ReadElements(Numbered("EquipStat_{}_Value", count), &CEquipItemData::EquipStat_Values);
    columns.ReadElements(Numbered("EquipStat_{}_Upgrade_Value", count),
                         &CEquipItemData::EquipStat_Upgrade_Values);
}

// A template, because suit sets and costumes each declare these three lists themselves and share
// no base that has them. The single HaveStat_Id inherited from CEquipItemData is a separate field.
template <class Row>
static void DescribeHaveStats(ColumnsOf<Row> columns) {
    columns.ReadElements(Numbered("HaveStat_{}_Id", 4), &Row::HaveStat_Ids);
    columns.ReadElements(Numbered("HaveStat_{}_Value", 4), &Row::HaveStat_Values);
    columns.ReadElements(Numbered("HaveStat_{}_Upgrade_Value", 4), &Row::HaveStat_Upgrade_Values);
}

// Its columns are called like a first of several, though there is one.
template <class Row>
static void DescribeOnlyHaveStat(ColumnsOf<Row> columns) {
    // Works by field names alone, since partners are no CEquipItemData. For weapons and armour the
    // base has already described the same three fields under names without a number, so here they
    // get a second set of columns.
    columns.Read("HaveStat_1_Id", &Row::HaveStat_Id);
    columns.Read("HaveStat_1_Value", &Row::HaveStat_Value);
    columns.Read("HaveStat_1_Upgrade_Value", &Row::HaveStat_Upgrade_Value);
}

// SortByGrade is added here once for both weapons and armour. It needs Data_Id and Grade, which
// the base descriptions bring in, so the base call has to stay first.
void CCombinableItemData::Describe(ColumnsOf<CCombinableItemData> columns) {
    CEquipItemData::Describe(columns);
    DescribeEquipStats(columns, 3);
    DescribeOnlyHaveStat(columns);
    READ(Awakening_HaveStat_Id, Awakening_HaveStat_Value, Awakening_HaveStat_2_Id)
    columns.ReadElements(Numbered("Awakening_HaveStat_2_Value_{}", 4),
                         &CCombinableItemData::Awakening_HaveStat_2_Values);
    READ(Combine_Count, Combine_Result, Gain_Skill_Id, NeedGrade_Id)
    columns.Then(SortByGrade);
}

template <class Row>
static void SetKind(ColumnsOf<Row> columns, ItemType item, EquipItemType slot) {
    // The step captures item and slot by value, because it runs for rows read after this function
    // has returned.
    columns.Then([=](Row& row) {
        row.ItemType = item;
        row.EquipItemType = slot;
    });
}

void CWeaponItemData::Describe(ColumnsOf<CWeaponItemData> columns) {
    CCombinableItemData::Describe(columns);
    SetKind(columns, lamp::ItemType::WeaponItem, lamp::EquipItemType::Weapon);
}

void CArmorItemData::Describe(ColumnsOf<CArmorItemData> columns) {
    CCombinableItemData::Describe(columns);
    SetKind(columns, lamp::ItemType::ArmorItem, lamp::EquipItemType::Armor);
}

void CSuitItemData::Describe(ColumnsOf<CSuitItemData> columns) {
    CEquipItemData::Describe(columns);
    // This chart mixes several kinds, so the kind is a cell here and the slot is derived from it.
    // The column is named by hand because it is spelled Item_Type while the field is ItemType.
    columns.Read("Item_Type", &CSuitItemData::ItemType);
    columns.Then([](CSuitItemData& row) {
        switch (row.ItemType) {
            case lamp::ItemType::GloveItem:
                row.EquipItemType = lamp::EquipItemType::Glove;
                break;
            case lamp::ItemType::ShoesItem:
                row.EquipItemType = lamp::EquipItemType::Shoes;
                break;
            // Every kind other than gloves and shoes lands here, None included, so a new kind of
            // suit item needs its own case or it becomes a cap.
            default:
                row.EquipItemType = lamp::EquipItemType::Cap;
        }
        // Sorting shares the step with the slot but does not depend on it; it uses only Data_Id
        // and Grade.
        SortByGrade(row);
    });
}

// Without a SortByGrade step the rows keep the Sort of their cell, as those of auras and costumes
// do.
void CSuitSetData::Describe(ColumnsOf<CSuitSetData> columns) {
    CEquipItemData::Describe(columns);
    READ(Item_Id, Armor_Id)
    DescribeHaveStats(columns);
    DescribeEquipStats(columns, 4);
    READ(Acquired_Goods, Acquired_Tower, Max_Level)
    SetKind(columns, lamp::ItemType::SuitSetItem, lamp::EquipItemType::SuitSet);
}

void CAuraItemData::Describe(ColumnsOf<CAuraItemData> columns) {
    CEquipItemData::Describe(columns);
    DescribeEquipStats(columns, 4);
    READ(Max_Level, Start_Level)
    SetKind(columns, lamp::ItemType::AuraItem, lamp::EquipItemType::Aura);
}

void CWingItemData::Describe(ColumnsOf<CWingItemData> columns) {
    CEquipItemData::Describe(columns);
    READ(Gain_Stage_Id, Max_Level)
    READ(LevelStat_Id, LevelStat_LevelCap, LevelStat_Value, LevelStat_Increase_Value)
    SetKind(columns, lamp::ItemType::WingItem, lamp::EquipItemType::Wing);
    // Overrides the Sort cell, as for weapons, armour and suit items.
    columns.Then(SortByGrade);
}

void CCostumeItemData::Describe(ColumnsOf<CCostumeItemData> columns) {
    CEquipItemData::Describe(columns);
    DescribeHaveStats(columns);
    READ(Max_Level, Acquired_Goods_Id, Acquired_Goods, Costume_Ids)
    columns.Cell("Event_Costume", [](CCostumeItemData& row, CellView cell) -> CellFault {
        // Only a cell that parses to 1 marks an event costume; 0, 2 or plain text give false. A
        // missing cell is taken as empty text, and no fault is ever returned, so this column
        // cannot make a row fail.
        row.Event_Costume = TryParse<int>(cell.value_or("")) == 1;
        return {};
    });
    // Costumes are equipment by class but have no slot of their own, so code that goes by
    // EquipItemType finds None here and has to look at ItemType.
    SetKind(columns, lamp::ItemType::CostumeItem, lamp::EquipItemType::None);
}

// The form for items that are not equipment: their classes have no EquipItemType, so the other
// SetKind would not compile for them.
template <class Row>
static void SetKind(ColumnsOf<Row> columns, ItemType item) {
    columns.Then([=](Row& row) { row.ItemType = item; });
}

void CGoodsData::Describe(ColumnsOf<CGoodsData> columns) {
    CItemDataBase::Describe(columns);
    READ(TextCode_Desc_2, Key, Goods_Sort)
    SetKind(columns, lamp::ItemType::GoodsItem);
}

void CGoodsBoxData::Describe(ColumnsOf<CGoodsBoxData> columns) {
    CItemDataBase::Describe(columns);
    READ(Key)
    READ_IF_PRESENT(Reward_Ids, Reward_Values)
    SetKind(columns, lamp::ItemType::GoodsBoxItem);
}

void CGotchaItemData::Describe(ColumnsOf<CGotchaItemData> columns) {
    CItemDataBase::Describe(columns);
    READ(Gotcha_Ids, Gotcha_Percent, Value)
    SetKind(columns, lamp::ItemType::GotchaItem);
}

// Sets no kind, since finds and decorations share this description; each adds its own after
// calling it.
void CLevelUpItemData::Describe(ColumnsOf<CLevelUpItemData> columns) {
    CItemDataBase::Describe(columns);
    READ(HaveStat_Id, HaveStat_Value, HaveStat_Upgrade_Value, Max_Level)
    READ(LevelUp_Item_Id, LevelUp_Item_Value, LevelUp_Item_Increase_Value)
}

void CGogoItemData::Describe(ColumnsOf<CGogoItemData> columns) {
    CLevelUpItemData::Describe(columns);
    SetKind(columns, lamp::ItemType::GogoItem);
}

void CDecoItemData::Describe(ColumnsOf<CDecoItemData> columns) {
    CLevelUpItemData::Describe(columns);
    SetKind(columns, lamp::ItemType::DecoItem);
}

// The last step empties TextCode_Desc whatever the chart holds. ItemType keeps its default, None.
void CAtlasStatData::Describe(ColumnsOf<CAtlasStatData> columns) {
    CItemDataBase::Describe(columns);
    // These fields carry the 1 in their own names, so READ finds the columns without
    // DescribeOnlyHaveStat.
    READ(HaveStat_1_Id, HaveStat_1_Value, HaveStat_1_Upgrade_Value)
    READ(LevelUp_Item_Id, LevelUp_Item_Value, LevelUp_Item_Increase_Value, Max_Level)
    columns.Then([](CAtlasStatData& row) { row.TextCode_Desc.clear(); });
}

void CAccItemData::Describe(ColumnsOf<CAccItemData> columns) {
    CItemDataBase::Describe(columns);
    READ(Acc_Type, Max_Level)
    columns.ReadElements(Numbered("EquipStat_{}_Id", 2), &CAccItemData::EquipStats);
    columns.ReadElements(Numbered("EquipStat_{}_Value", 2), &CAccItemData::EquipStat_Value);
    columns.ReadElements(Numbered("EquipStat_{}_Upgrade_Value", 2), &CAccItemData::EquipStat_Upgrade_Value);
    READ(LevelUp_Item_Id, LevelUp_Item_Value, LevelUp_Item_Increase_Value, Decomposition)
    SetKind(columns, lamp::ItemType::AccItem);
}

// The order of the names is the order of the list: index 0 holds the value of grade D, index 5
// that of SS. They are written out because Numbered can only fill in numbers.
void CAccStatData::Describe(ColumnsOf<CAccStatData> columns) {
    CChartDataBase::Describe(columns);
    READ(Stat_Id)
    columns.ReadElements({"EquipStat_Value_D", "EquipStat_Value_C", "EquipStat_Value_B", "EquipStat_Value_A",
                          "EquipStat_Value_S", "EquipStat_Value_SS"},
                         &CAccStatData::EquipStat_Values);
}

// Partners build on CChartDataBase rather than on CItemDataBase, so Grade, Icon and Resource have
// to be described here, and there is neither a Sort nor a kind to set.
void CPartnerData::Describe(ColumnsOf<CPartnerData> columns) {
    CChartDataBase::Describe(columns);
    READ(Grade)
    columns.ReadElements({"EquipStat_1_Id"}, &CPartnerData::EquipStat_Ids);
    columns.ReadElements({"EquipStat_1_Value"}, &CPartnerData::EquipStat_Values);
    columns.ReadElements({"EquipStat_1_Upgrade_Value"}, &CPartnerData::EquipStat_Upgrade_Values);
    // The chart has columns for one stat only. Resizing pads with zeros, so a single id 7 becomes
    // 7, 0, 0, and code that walks three stats stays within the lists.
    columns.Then([](CPartnerData& row) {
        row.EquipStat_Ids.resize(3);
        row.EquipStat_Values.resize(3);
        row.EquipStat_Upgrade_Values.resize(3);
    });
    DescribeOnlyHaveStat(columns);
    READ(Awakening_HaveStat_Id, Awakening_HaveStat_Value, Awakening_HaveStat_2_Id)
    columns.ReadElements(Numbered("Awakening_HaveStat_2_Value_{}", 4),
                         &CPartnerData::Awakening_HaveStat_2_Values);
    READ(Partner_StatCopy_Value, Partner_StatCopy_Upgrade_Value)
    READ(LevelUp_Item_Id, LevelUp_Item_Value, LevelUp_Item_Increase_Value, Icon, Resource, SkinName)
}

void CWingRateData::Describe(ColumnsOf<CWingRateData> columns) {
    CChartDataBase::Describe(columns);
    READ(Wing_Level_Id, Default_Rate, Fail_Increase_Percent)
}

// The row classes for skills, weapons, armour and partners inherit this function unchanged, so
// each of their charts is read with all sixteen columns, including those of the other three kinds.
void CAwakeningLevelDataBase::Describe(ColumnsOf<CAwakeningLevelDataBase> columns) {
    CChartDataBase::Describe(columns);
    READ(Skill_Awakening_Level, Skill_Max_Level, Skill_Need_Value, Skill_Awakening_Slot)
    READ(Weapon_Awakening_Level, Weapon_Max_Level, Weapon_Need_Value, Weapon_Awakening_Slot)
    READ(Armor_Awakening_Level, Armor_Max_Level, Armor_Need_Value, Armor_Awakening_Slot)
    READ(Partner_Awakening_Level, Partner_Max_Level, Partner_Need_Value, Partner_Awakening_Slot)
}

}  // namespace lamp
