#pragma once
#include "lampwright/items/InGameItems.h"

namespace lamp {

class CUserAccData;
struct CUserAccDetailData;

// Rings, necklaces and earrings: each piece stands for itself, and each preset wears one of a kind.
using AccessoryPtr = std::shared_ptr<CUserAccDetailData>;

const CAccItemData* AccessoryRow(const InGameItemDataPtr& item);  // none for anything else
AccessoryPtr AccessoryPiece(const InGameItemDataPtr& item);
CUserAccData* AccessoryRecord(AccItemType slot);  // none for what is no accessory

void ChangeAccPresetNum(int presetNum);

// Makes a piece like this one, which is not locked; none when it is no accessory.
AccessoryPtr AddAccItem(const InGameItemDataPtr& item);
void RemoveAccItem(const CAccItemData* row, const AccessoryPtr& piece);
// Puts it on in the current preset, or takes it off when it is worn there.
bool EquipAccItem(const InGameItemDataPtr& item);
bool IsAccessoryWorn(AccItemType slot, const CUserAccDetailData& piece);  // in any preset
void LockAccItem(const InGameItemDataPtr& item, bool isLocked);           // against being taken apart

// Those of a grade, and of those without `isEquip` only what no preset wears.
std::vector<InGameItemDataPtr> GetUserAccInGameDatas(AccItemType slot, GradeType grade, bool isLock,
                                                     bool isEquip);

}  // namespace lamp
