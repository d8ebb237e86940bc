/*
 * Adds, removes, wears and locks accessories, and keeps four places in step: the record of each
 * kind, the item manager's lists, the profile's presets and the stats in battle. A change goes to
 * the record or the profile first or together with the list, and is then queued for saving;
 * switching presets alone queues nothing. Pieces are told apart by Id and SubId together, because
 * several may share a row. The stats of a piece are applied when it is put on and released when it
 * comes off.
 */
#include "lampwright/items/Accessories.h"

#include <algorithm>

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

static CUserProfileData& Profile() {
    return *UserProfileData();
}

// The cast gives null for an item of any other family, which lets callers use this as the test for
// an accessory.
const CAccItemData* AccessoryRow(const InGameItemDataPtr& item) {
    return item ? dynamic_cast<const CAccItemData*>(item->ItemData) : nullptr;
}

AccessoryPtr AccessoryPiece(const InGameItemDataPtr& item) {
    return item ? std::dynamic_pointer_cast<CUserAccDetailData>(item->UserItemDetailData) : nullptr;
}

CUserAccData* AccessoryRecord(AccItemType slot) {
    switch (slot) {
        case AccItemType::Ring:
            return UserRingData().get();
        case AccItemType::Necklace:
            return UserNecklaceData().get();
        case AccItemType::Earring:
            return UserEarringData().get();
        default:
            return nullptr;
    }
}

// Compares values, not pointers, so two separate entries of one piece still match.
static bool IsSame(const CUserAccDetailData& one, const CUserAccDetailData& other) {
    return one.Id == other.Id && one.SubId == other.SubId;
}

bool IsAccessoryWorn(AccItemType slot, const CUserAccDetailData& piece) {
    // Presets are numbered from 1, not 0.
    for (int preset = 1; preset <= CItemManager::maxPresetNum; ++preset) {
        const AccessoryPtr worn = Profile().GetEquippedUserAccDetailData(preset, slot);
        if (worn && IsSame(*worn, piece)) return true;
    }
    return false;
}

static void ApplyPieceStats(const AccessoryPtr& piece, bool showsCombatPower) {
    const auto* row = dynamic_cast<const CAccItemData*>(Items().GetItemData(piece->Id));
    // Without a buff manager there are no battle stats to change, and the step is skipped.
    if (const auto buffs = InGameBuffManager::Instance()) buffs->SetupAccBuff(row, piece, showsCombatPower);
}

static void ReleasePieceStats(const AccessoryPtr& piece, bool showsCombatPower) {
    const auto* row = dynamic_cast<const CAccItemData*>(Items().GetItemData(piece->Id));
    if (const auto buffs = InGameBuffManager::Instance()) buffs->ReleaseAccBuff(row, piece, showsCombatPower);
}

void ChangeAccPresetNum(int presetNum) {
    static constexpr std::array slots{AccItemType::Ring, AccItemType::Necklace, AccItemType::Earring};
    // The old preset's stats must go before the number changes, because CurPresetNum is what finds
    // the worn pieces. The second loop reads the new number.
    for (const AccItemType slot : slots)
        if (const AccessoryPtr worn = Profile().GetEquippedUserAccDetailData(Items().CurPresetNum(), slot))
            ReleasePieceStats(worn, false);
    // Going from preset 1 to 3 leaves 1 in PrevPresetNum and 3 in curPresetNum.
    Items().PrevPresetNum = std::exchange(Items().curPresetNum, presetNum);
    for (const AccItemType slot : slots)
        if (const AccessoryPtr worn = Profile().GetEquippedUserAccDetailData(Items().CurPresetNum(), slot))
            ApplyPieceStats(worn, false);
}

AccessoryPtr AddAccItem(const InGameItemDataPtr& item) {
    const CAccItemData* row = AccessoryRow(item);
    CUserAccData* record = row ? AccessoryRecord(row->Acc_Type) : nullptr;
    // Each step passes a null on, so an item that is no accessory ends below with nothing changed.
    const AccessoryPtr added = record ? record->AddAccItemData(row, AccessoryPiece(item)) : nullptr;
    if (!added) return nullptr;
    // The list entry holds the very piece that the record returned, so a change to one shows in
    // the other.
    Items().InGameAccItemDataList[row->Acc_Type].push_back(std::make_shared<CInGameItemDataBase>(row, added));
    Items().SortAccItemDataList(row->Acc_Type);
    Records().AddSaveUserData(*record, record->GetParam(added));
    return added;
}

void RemoveAccItem(const CAccItemData* row, const AccessoryPtr& piece) {
    CUserAccData* record = row && piece ? AccessoryRecord(row->Acc_Type) : nullptr;
    if (!record) return;
    // Needs the list as it was, since the entry to erase is looked up there by its SubId.
    std::erase(Items().InGameAccItemDataList[row->Acc_Type],
               Items().GetUserAccInGameData(row->Acc_Type, row->Data_Id, piece->SubId));
    record->RemoveUserDetailItemData(piece);
    // The piece is no longer in the record, so the saved change is described by its row and SubId.
    Records().AddSaveUserData(*record, record->GetParam(row, piece->SubId));
}

bool EquipAccItem(const InGameItemDataPtr& item) {
    const CAccItemData* row = AccessoryRow(item);
    const AccessoryPtr piece = AccessoryPiece(item);
    if (!row || !piece) return false;
    const int preset = Items().CurPresetNum();
    // Fetched before the profile changes, as its stats still have to be released afterwards.
    const AccessoryPtr worn = Profile().GetEquippedUserAccDetailData(preset, row->Acc_Type);
    const bool takesOff = worn && IsSame(*worn, *piece);
    if (takesOff)
        Profile().UnequipAccItem(preset, row->Acc_Type);
    else
        Profile().EquipAccItem(preset, row->Acc_Type, piece);
    Records().AddSaveUserData(Profile(), Profile().GetEquipAccParam());
    // Combat power is shown once per action: here when the piece only comes off, otherwise with
    // the new piece below.
    if (worn) ReleasePieceStats(worn, takesOff);
    if (!takesOff) ApplyPieceStats(piece, true);
    return true;
}

void LockAccItem(const InGameItemDataPtr& item, bool isLocked) {
    const CAccItemData* row = AccessoryRow(item);
    const AccessoryPtr piece = AccessoryPiece(item);
    if (!row || !piece) return;
    piece->Lock = isLocked;
    CUserAccData& record = *AccessoryRecord(row->Acc_Type);
    // The whole entry is queued, with the lock in it.
    Records().AddSaveUserData(record, record.GetParam(piece));
}

std::vector<InGameItemDataPtr> GetUserAccInGameDatas(AccItemType slot, GradeType grade, bool isLock,
                                                     bool isEquip) {
    std::vector<InGameItemDataPtr> fitting;
    // Searched with find, because the index operator would create an empty list for a missing
    // kind.
    const auto owned = Items().InGameAccItemDataList.find(slot);
    if (owned == Items().InGameAccItemDataList.end()) return fitting;
    std::ranges::copy_if(owned->second, std::back_inserter(fitting), [&](const InGameItemDataPtr& item) {
        const auto& piece = static_cast<const CUserAccDetailData&>(*item->UserItemDetailData);
        // The lock has to match exactly: false gives only unlocked pieces, not both. With isEquip
        // set, worn and unworn pieces both pass.
        return item->ItemData->Grade == grade && piece.Lock == isLock &&
               (isEquip || !IsAccessoryWorn(slot, piece));
    });
    return fitting;
}

}  // namespace lamp
