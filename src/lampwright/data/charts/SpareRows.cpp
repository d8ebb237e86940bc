/*
 * Describes rows for caps, gloves, shoes and challenges. The three pieces of equipment share
 * DescribePiece and differ only in the two constants they pass to it.
 */
#include "lampwright/data/charts/SpareRows.h"

namespace lamp {

// A template because the last step needs the row's own type.
template <class Row>
static void DescribePiece(ColumnsOf<Row> columns, ItemType item, EquipItemType slot) {
    CEquipItemData::Describe(columns);
    // The kind and the slot come from the code and not from a cell, the same for all rows of the
    // type.
    columns.Then([=](Row& row) {
        row.ItemType = item;
        row.EquipItemType = slot;
    });
}

void CCapItemData::Describe(ColumnsOf<CCapItemData> columns) {
    DescribePiece(columns, lamp::ItemType::CapItem, lamp::EquipItemType::Cap);
}

void CGloveItemData::Describe(ColumnsOf<CGloveItemData> columns) {
    DescribePiece(columns, lamp::ItemType::GloveItem, lamp::EquipItemType::Glove);
}

void CShoesItemData::Describe(ColumnsOf<CShoesItemData> columns) {
    DescribePiece(columns, lamp::ItemType::ShoesItem, lamp::EquipItemType::Shoes);
}

void CChallengeData::Describe(ColumnsOf<CChallengeData> columns) {
    CChartDataBase::Describe(columns);
    READ(Challenge_Id, World_Type, World_Resource)
    columns.Then([](CChallengeData& row) { row.Data_Id = row.Challenge_Id; });
}

}  // namespace lamp
