/*
 * Keeps accessory pieces that are told apart by chart id plus a sub-number, and maps each pair to
 * a column name. New pieces go through CreateUserAccDetailData, which picks the sub-number; copies
 * made by AddAccItemData end there too. The GetParam overloads build the single column that a
 * caller saves after a change.
 */
#include "lampwright/data/records/CUserAccData.h"

#include <algorithm>

#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

static std::string PieceColumn(int id, int subId) {
    return "Acc_" + ToText(id) + "_" + ToText(subId);
}

template <class List>
static auto Find(const List& list, int id, int subId) {
    return std::ranges::find_if(list,
                                [&](const auto& piece) { return piece->Id == id && piece->SubId == subId; });
}

// By the names of the row's columns, since no chart knows which pieces there are.
void CUserAccData::Describe(RecordColumns& columns) {
    for (const Entry& piece : ItemDataList) columns.Write(PieceColumn(piece->Id, piece->SubId), piece);
    for (const std::string& name : columns.NamesWith("Acc")) {
        if (!columns.HasEntry(name)) continue;  // it was given away
        const Entry piece = std::make_shared<CUserAccDetailData>();
        columns.Read(name, *piece);
        // The id pair comes from the stored piece, not from the column name. When two columns hold
        // the same pair, the first one read stays.
        if (piece->Id > 0 && Find(ItemDataList, piece->Id, piece->SubId) == ItemDataList.end())
            ItemDataList.push_back(piece);
    }
}

CUserAccData::Entry CUserAccData::GetUserDetailItemData(const CAccItemData* accessory, int subId) const {
    if (!accessory) return nullptr;
    const auto found = Find(ItemDataList, accessory->Data_Id, subId);
    return found == ItemDataList.end() ? nullptr : *found;
}

CUserAccData::Entry CUserAccData::AddAccItemData(const CAccItemData* accessory, const Entry& source) {
    if (!accessory || !source) return nullptr;
    Stats stats;
    // Each stat is cloned; copying the list alone would share the stat objects, and a change to
    // one piece would show in the other.
    for (const auto& stat : source->StatDataList)
        stats.push_back(std::make_shared<CUserStatDetailData>(*stat));
    return CreateUserAccDetailData(accessory->Data_Id, source->Level, 1, stats);
}

CUserAccData::Entry CUserAccData::CreateUserAccDetailData(int dataId, int level, double count,
                                                          const Stats& stats) {
    const Entry piece = std::make_shared<CUserAccDetailData>();
    piece->Id = dataId;
    piece->Count = count;
    // Chosen before the piece joins the list, or the search would find the piece itself.
    piece->SubId = FreeSubId(dataId);
    piece->Level = level;
    piece->StatDataList = stats;
    return ItemDataList.emplace_back(piece);
}

// The lowest number not in use for this id: with 0, 1 and 3 taken it gives 2. A removed piece's
// number, and so its column, is used again.
int CUserAccData::FreeSubId(int dataId) const {
    int subId = 0;
    while (Find(ItemDataList, dataId, subId) != ItemDataList.end()) ++subId;
    return subId;
}

ColumnBag CUserAccData::GetParam(const CAccItemData* accessory, int subId) const {
    ColumnBag bag;
    if (!accessory) return bag;
    const std::string name = PieceColumn(accessory->Data_Id, subId);
    const Entry piece = GetUserDetailItemData(accessory, subId);
    return piece ? bag.Add(name, piece) : bag.Add(name, "");
}

ColumnBag CUserAccData::GetParam(const Entry& piece) const {
    ColumnBag bag;
    if (!piece || piece->Id < 1) return bag;
    const std::string name = PieceColumn(piece->Id, piece->SubId);
    // Compares pointers, so an equal copy that is not in the list counts as gone.
    return std::ranges::count(ItemDataList, piece) ? bag.Add(name, piece) : bag.Add(name, "");
}

}  // namespace lamp
