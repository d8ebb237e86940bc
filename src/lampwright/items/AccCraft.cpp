#include "lampwright/items/AccCraft.h"

#include <algorithm>

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserAccData.h"

namespace lamp::AccCraft {

static InGameItemDataPtr& Pending() {
    return Items().inGameCraftAccItemData;
}

bool IsUnderWay() {
    return Row() && AccessoryPiece(Pending());
}

const CAccItemData* Row() {
    return AccessoryRow(Pending());
}

// The new one in the bag has a number of its own.
static void PutIntoBag() {
    const Piece gathered = AccessoryPiece(Pending());
    if (const Piece owned = Items().AddAccItem(Pending())) gathered->SubId = owned->SubId;
}

InGameItemDataPtr Begin(AccItemType kind, const CDungeonAccData* row) {
    if (Items().CreateAccCraftItem(kind, row)) PutIntoBag();
    return Pending();
}

Piece Owned() {
    if (!IsUnderWay()) return nullptr;
    return AccessoryPiece(
        Items().GetUserAccInGameData(Row()->Acc_Type, Row()->Data_Id, AccessoryPiece(Pending())->SubId));
}

void AddLine(GradeType grade, int statId, double value) {
    if (!IsUnderWay()) return;
    const auto line = std::make_shared<CUserStatDetailData>();
    line->Grade = grade;
    line->Id = statId;
    line->Value = value;
    AccessoryPiece(Pending())->StatDataList.push_back(line);
}

void DropLastLine() {
    const Piece gathered = AccessoryPiece(Pending());
    if (gathered && !gathered->StatDataList.empty()) gathered->StatDataList.pop_back();
}

int CountLinesAbove(GradeType grade) {
    const Piece gathered = AccessoryPiece(Pending());
    if (!gathered) return 0;
    return static_cast<int>(std::ranges::count_if(gathered->StatDataList,
                                                  [grade](const auto& line) { return line->Grade > grade; }));
}

// The second fixed stat tells which rows are one accessory.
static const CAccItemData* Neighbour(const CAccItemData& row, int by) {
    const auto mark = [](const CAccItemData& each) {
        return each.EquipStats.size() > 1 ? each.EquipStats[1] : 0;
    };
    const auto& rows = Charts().AccItemDataList;
    const auto found = std::ranges::find_if(rows, [&](const CAccItemData* each) {
        return each->Acc_Type == row.Acc_Type && mark(*each) == mark(row) &&
               static_cast<int>(each->Grade) == static_cast<int>(row.Grade) + by;
    });
    return found == rows.end() ? nullptr : *found;
}

bool ChangeGrade(int by) {
    const CAccItemData* wanted = IsUnderWay() ? Neighbour(*Row(), by) : nullptr;
    if (!wanted) return false;
    if (const Piece owned = Owned()) Items().RemoveAccItem(Row(), owned);
    Pending()->ItemData = wanted;
    AccessoryPiece(Pending())->Id = wanted->Data_Id;
    PutIntoBag();
    return true;
}

Piece Finish() {
    // The bag's records are its own business but for this.
    struct Bag : Accessories {
        using Accessories::RecordOf;
    };
    const Piece owned = Owned();
    const CAccItemData* row = Row();
    if (owned) {
        owned->StatDataList.clear();
        for (const auto& line : AccessoryPiece(Pending())->StatDataList)
            owned->StatDataList.push_back(std::make_shared<CUserStatDetailData>(*line));
        CUserAccData& record = *Bag::RecordOf(row->Acc_Type);
        Records().AddSaveUserData(record, record.GetParam(owned));
    }
    Pending() = nullptr;
    return owned;
}

}  // namespace lamp::AccCraft
