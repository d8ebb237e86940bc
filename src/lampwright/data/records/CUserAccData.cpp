#include "lampwright/data/records/CUserAccData.h"

#include <algorithm>

#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

static std::string ColumnOf(int id, int subId) {
    return "Acc_" + ToText(id) + "_" + ToText(subId);
}

template <class List>
static auto Find(const List& list, int id, int subId) {
    return std::ranges::find_if(list,
                                [&](const auto& piece) { return piece->Id == id && piece->SubId == subId; });
}

// By the names of the row's columns, since no chart knows which pieces there are.
void CUserAccData::Describe(RecordColumns& columns) {
    for (const Entry& piece : ItemDataList) columns.Write(ColumnOf(piece->Id, piece->SubId), piece);
    for (const std::string& name : columns.NamesWith("Acc")) {
        if (!columns.HasEntry(name)) continue;  // it was given away
        const Entry piece = std::make_shared<CUserAccDetailData>();
        columns.Read(name, *piece);
        if (piece->Id > 0 && Find(ItemDataList, piece->Id, piece->SubId) == ItemDataList.end())
            ItemDataList.push_back(piece);
    }
}

CUserAccData::Entry CUserAccData::GetUserDetailItemData(const CAccItemData* _accItemData, int subId) const {
    if (!_accItemData) return nullptr;
    const auto found = Find(ItemDataList, _accItemData->Data_Id, subId);
    return found == ItemDataList.end() ? nullptr : *found;
}

CUserAccData::Entry CUserAccData::AddAccItemData(const CAccItemData* _accItemData, const Entry& source) {
    if (!_accItemData || !source) return nullptr;
    Stats stats;
    for (const auto& stat : source->StatDataList)
        stats.push_back(std::make_shared<CUserStatDetailData>(*stat));
    return CreateUserAccDetailData(_accItemData->Data_Id, source->Level, 1, stats);
}

CUserAccData::Entry CUserAccData::CreateUserAccDetailData(int dataId, int level, double count,
                                                          const Stats& _statDatas) {
    const Entry piece = std::make_shared<CUserAccDetailData>();
    piece->Id = dataId;
    piece->Count = count;
    piece->SubId = FreeSubId(dataId);
    piece->Level = level;
    piece->StatDataList = _statDatas;
    return ItemDataList.emplace_back(piece);
}

int CUserAccData::FreeSubId(int dataId) const {
    int subId = 0;
    while (Find(ItemDataList, dataId, subId) != ItemDataList.end()) ++subId;
    return subId;
}

ColumnBag CUserAccData::GetParam(const CAccItemData* _accItemData, int subId) const {
    ColumnBag bag;
    if (!_accItemData) return bag;
    const std::string name = ColumnOf(_accItemData->Data_Id, subId);
    const Entry piece = GetUserDetailItemData(_accItemData, subId);
    return piece ? bag.Add(name, piece) : bag.Add(name, "");
}

ColumnBag CUserAccData::GetParam(const Entry& piece) const {
    ColumnBag bag;
    if (!piece || piece->Id < 1) return bag;
    const std::string name = ColumnOf(piece->Id, piece->SubId);
    return std::ranges::count(ItemDataList, piece) ? bag.Add(name, piece) : bag.Add(name, "");
}

}  // namespace lamp
