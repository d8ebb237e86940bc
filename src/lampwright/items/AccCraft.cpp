/*
 * Runs the making of one accessory, from drawing it to writing its won lines. Two pieces exist
 * meanwhile: the pending one, which gathers lines, and the one in the bag, found again through the
 * SubId that both carry. Begin creates the two, AddLine and DropLastLine touch only the pending
 * one, and ChangeGrade swaps the row of both. WriteLines copies the lines over and queues the
 * save; Finish does so and then forgets the pending piece.
 */
#include "lampwright/items/AccCraft.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"

namespace lamp::AccCraft {

// Returned by reference, so that assigning to it replaces the pointer that the item manager holds.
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
    const AccessoryPtr gathered = AccessoryPiece(Pending());
    // Without this number Owned could not find the piece in the bag again.
    if (const AccessoryPtr owned = AddAccItem(Pending())) gathered->SubId = owned->SubId;
}

InGameItemDataPtr Begin(AccItemType kind, const CDungeonAccData* row) {
    if (!row) return nullptr;
    // Replaces the earlier pending piece, even when nothing fits below. A missing row returns
    // before that and leaves it alone.
    Pending() = std::make_shared<CInGameItemDataBase>();
    std::vector<const CAccItemData*> fitting;
    std::ranges::copy_if(AccItemDataList(), std::back_inserter(fitting), [&](const CAccItemData* each) {
        return each->Acc_Type == kind && each->Grade == row->Default_Ring_Grade;
    });
    if (fitting.empty()) return nullptr;
    const auto piece = std::make_shared<CUserAccDetailData>();
    const CAccItemData* drawn = fitting[CGameUtils::GetRandomRange(0, static_cast<int>(fitting.size()))];
    piece->Id = drawn->Data_Id;
    piece->Count = 1;
    *Pending() = {drawn, piece};
    PutIntoBag();
    return Pending();
}

AccessoryPtr Owned() {
    if (!IsUnderWay()) return nullptr;
    // The lookup takes the kind, the id and the SubId together, since the player may own several
    // pieces of the same row.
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
    const AccessoryPtr gathered = AccessoryPiece(Pending());
    if (gathered && !gathered->StatDataList.empty()) gathered->StatDataList.pop_back();
}

int CountLinesAbove(GradeType grade) {
    const AccessoryPtr gathered = AccessoryPiece(Pending());
    if (!gathered) return 0;
    // The given grade itself doesn't count: of lines graded 2, 3 and 3, two are above 2.
    return static_cast<int>(std::ranges::count_if(gathered->StatDataList,
                                                  [grade](const auto& line) { return line->Grade > grade; }));
}

// The second fixed stat tells which rows are one accessory.
static const CAccItemData* Neighbour(const CAccItemData& row, int by) {
    // Rows with fewer than two fixed stats all get the mark 0 and so match one another.
    const auto mark = [](const CAccItemData& each) {
        return each.EquipStats.size() > 1 ? each.EquipStats[1] : 0;
    };
    const auto& rows = AccItemDataList();
    const auto found = std::ranges::find_if(rows, [&](const CAccItemData* each) {
        return each->Acc_Type == row.Acc_Type && mark(*each) == mark(row) &&
               static_cast<int>(each->Grade) == static_cast<int>(row.Grade) + by;
    });
    return found == rows.end() ? nullptr : *found;
}

bool ChangeGrade(int by) {
    const CAccItemData* wanted = IsUnderWay() ? Neighbour(*Row(), by) : nullptr;
    if (!wanted) return false;
    // The old piece has to go while the pending one still names its row; after the next lines the
    // lookup would search for the new id.
    if (const AccessoryPtr owned = Owned()) RemoveAccItem(Row(), owned);
    Pending()->ItemData = wanted;
    AccessoryPiece(Pending())->Id = wanted->Data_Id;
    PutIntoBag();
    return true;
}

AccessoryPtr WriteLines() {
    const AccessoryPtr owned = Owned();
    if (!owned) return nullptr;
    // Emptied first, so that writing twice doesn't double the lines.
    owned->StatDataList.clear();
    for (const auto& line : AccessoryPiece(Pending())->StatDataList)
        owned->StatDataList.push_back(std::make_shared<CUserStatDetailData>(*line));
    CUserAccData& record = *AccessoryRecord(Row()->Acc_Type);
    Records().AddSaveUserData(record, record.GetParam(owned));
    return owned;
}

AccessoryPtr Finish() {
    const AccessoryPtr owned = WriteLines();
    // Cleared even when the piece in the bag is gone and nothing was written.
    Pending() = nullptr;
    return owned;
}

}  // namespace lamp::AccCraft
