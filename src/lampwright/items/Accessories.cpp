#include "lampwright/items/Accessories.h"

#include <algorithm>

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

const CAccItemData* AccessoryRow(const InGameItemDataPtr& item) {
    return item ? dynamic_cast<const CAccItemData*>(item->ItemData) : nullptr;
}

Accessories::Piece AccessoryPiece(const InGameItemDataPtr& item) {
    return item ? std::dynamic_pointer_cast<CUserAccDetailData>(item->UserItemDetailData) : nullptr;
}

CUserAccData* Accessories::RecordOf(AccItemType slot) {
    switch (slot) {
        case AccItemType::Ring:
            return Records().UserRingData.get();
        case AccItemType::Necklace:
            return Records().UserNecklaceData.get();
        case AccItemType::Earring:
            return Records().UserEarringData.get();
        default:
            return nullptr;
    }
}

static bool IsSame(const CUserAccDetailData& one, const CUserAccDetailData& other) {
    return one.Id == other.Id && one.SubId == other.SubId;
}

bool Accessories::IsWorn(AccItemType slot, const CUserAccDetailData& piece) {
    for (int preset = 1; preset <= maxPresetNum; ++preset) {
        const Piece worn = Profile().GetEquippedUserAccDetailData(preset, slot);
        if (worn && IsSame(*worn, piece)) return true;
    }
    return false;
}

int Accessories::CurPresetNum() {
    return curPresetNum = std::clamp(curPresetNum, 1, maxPresetNum);
}

void Accessories::ApplyPieceStats(const Piece& piece, bool bShowCPMsg) const {
    const auto* row = dynamic_cast<const CAccItemData*>(GetItemData(piece->Id));
    if (const auto buffs = InGameBuffManager::Instance()) buffs->SetupAccBuff(row, piece, bShowCPMsg);
}

void Accessories::ReleasePieceStats(const Piece& piece, bool bShowCPMsg) const {
    const auto* row = dynamic_cast<const CAccItemData*>(GetItemData(piece->Id));
    if (const auto buffs = InGameBuffManager::Instance()) buffs->ReleaseAccBuff(row, piece, bShowCPMsg);
}

void Accessories::ChangeAccPresetNum(int presetNum) {
    static constexpr std::array slots{AccItemType::Ring, AccItemType::Necklace, AccItemType::Earring};
    for (const AccItemType slot : slots)
        if (const Piece worn = Profile().GetEquippedUserAccDetailData(CurPresetNum(), slot))
            ReleasePieceStats(worn, false);
    PrevPresetNum = std::exchange(curPresetNum, presetNum);
    for (const AccItemType slot : slots)
        if (const Piece worn = Profile().GetEquippedUserAccDetailData(CurPresetNum(), slot))
            ApplyPieceStats(worn, false);
}

Accessories::Piece Accessories::AddAccItem(const InGameItemDataPtr& item) {
    const CAccItemData* row = AccessoryRow(item);
    CUserAccData* record = row ? RecordOf(row->Acc_Type) : nullptr;
    const Piece added = record ? record->AddAccItemData(row, AccessoryPiece(item)) : nullptr;
    if (!added) return nullptr;
    InGameAccItemDataList[row->Acc_Type].push_back(std::make_shared<CInGameItemDataBase>(row, added));
    SortAccItemDataList(row->Acc_Type);
    Records().AddSaveUserData(*record, record->GetParam(added));
    return added;
}

void Accessories::RemoveAccItem(const CAccItemData* row, const Piece& piece) {
    CUserAccData* record = row && piece ? RecordOf(row->Acc_Type) : nullptr;
    if (!record) return;
    std::erase(InGameAccItemDataList[row->Acc_Type],
               GetUserAccInGameData(row->Acc_Type, row->Data_Id, piece->SubId));
    record->RemoveUserDetailItemData(piece);
    Records().AddSaveUserData(*record, record->GetParam(row, piece->SubId));
}

bool Accessories::EquipAccItem(const InGameItemDataPtr& item) {
    const CAccItemData* row = AccessoryRow(item);
    const Piece piece = AccessoryPiece(item);
    if (!row || !piece) return false;
    const int preset = CurPresetNum();
    const Piece worn = Profile().GetEquippedUserAccDetailData(preset, row->Acc_Type);
    const bool takesOff = worn && IsSame(*worn, *piece);
    if (takesOff)
        Profile().UnequipAccItem(preset, row->Acc_Type);
    else
        Profile().EquipAccItem(preset, row->Acc_Type, piece);
    Records().AddSaveUserData(Profile(), Profile().GetEquipAccParam());
    if (worn) ReleasePieceStats(worn, takesOff);
    if (!takesOff) ApplyPieceStats(piece, true);
    return true;
}

void Accessories::LockAccItem(const InGameItemDataPtr& item, bool isLocked) {
    const CAccItemData* row = AccessoryRow(item);
    const Piece piece = AccessoryPiece(item);
    if (!row || !piece) return;
    piece->Lock = isLocked;
    CUserAccData& record = *RecordOf(row->Acc_Type);
    Records().AddSaveUserData(record, record.GetParam(piece));
}

Accessories::ItemList Accessories::GetUserAccInGameDatas(AccItemType slot, GradeType grade, bool isLock,
                                                         bool isEquip) const {
    ItemList fitting;
    const auto owned = InGameAccItemDataList.find(slot);
    if (owned == InGameAccItemDataList.end()) return fitting;
    std::ranges::copy_if(owned->second, std::back_inserter(fitting), [&](const InGameItemDataPtr& item) {
        const auto& piece = static_cast<const CUserAccDetailData&>(*item->UserItemDetailData);
        return item->ItemData->Grade == grade && piece.Lock == isLock && (isEquip || !IsWorn(slot, piece));
    });
    return fitting;
}

}  // namespace lamp
