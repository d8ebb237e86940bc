#pragma once
#include "lampwright/items/OwnedItems.h"

namespace lamp {

class CUserAccData;
struct CAccItemData;

// Rings, necklaces and earrings: each piece stands for itself, and each preset wears one of a kind.
class Accessories : public OwnedItems {
 public:
    using Piece = std::shared_ptr<CUserAccDetailData>;
    static constexpr int maxPresetNum = 4;

    int curPresetNum = 1;   // in use, which a content may have brought: the record keeps the player's own
    int PrevPresetNum = 0;  // in use before the last change; 0: there was none

    int CurPresetNum();  // one that exists
    void ChangeAccPresetNum(int presetNum);

    // Makes a piece like this one, which is not locked; none when it is no accessory.
    Piece AddAccItem(const InGameItemDataPtr& item);
    void RemoveAccItem(const CAccItemData* row, const Piece& piece);
    // Puts it on in the current preset, or takes it off when it is worn there.
    bool EquipAccItem(const InGameItemDataPtr& item);
    void LockAccItem(const InGameItemDataPtr& item, bool isLocked);  // against being taken apart

    // Those of a grade, and of those without `isEquip` only what no preset wears.
    ItemList GetUserAccInGameDatas(AccItemType slot, GradeType grade, bool isLock, bool isEquip) const;

 protected:
    static CUserAccData* RecordOf(AccItemType slot);  // none for what is no accessory
    static bool IsWorn(AccItemType slot, const CUserAccDetailData& piece);

 private:
    void ApplyPieceStats(const Piece& piece, bool bShowCPMsg) const;
    void ReleasePieceStats(const Piece& piece, bool bShowCPMsg) const;
};

const CAccItemData* AccessoryRow(const InGameItemDataPtr& item);  // none for anything else
Accessories::Piece AccessoryPiece(const InGameItemDataPtr& item);

}  // namespace lamp
