#pragma once
#include <memory>
#include <vector>

#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/types/StatTypes.h"

namespace lamp {

// What the player owns, as screens and stats see it: the item's row beside his own entry.

struct CInGameItemDataBase {
    const CItemDataBase* ItemData = nullptr;
    std::shared_ptr<CUserItemDetailData> UserItemDetailData;
};
using InGameItemDataPtr = std::shared_ptr<CInGameItemDataBase>;

// Equipment, with the stats that its level gives. Without an entry it has level 0.
struct CInGameEquipItemData {
    const CEquipItemData* EquipItemData = nullptr;
    std::shared_ptr<CUserEquipItemDetailData> UserItemDetailData;
    std::vector<StatusType> HaveStatusTypes;  // given while owned
    std::vector<double> HaveStatValues;
    std::vector<StatusType> EquipStatusTypes;  // given while equipped
    std::vector<double> EquipStatValues;
    bool IsEquip = false;

    CInGameEquipItemData(const CEquipItemData* row, std::shared_ptr<CUserEquipItemDetailData> entry,
                         bool isEquipItem);
    void EnhancementItem(int addLevel);

 private:
    void SetupStats();
};
using InGameEquipItemDataPtr = std::shared_ptr<CInGameEquipItemData>;

}  // namespace lamp
