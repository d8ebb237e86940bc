/*
 * Computes the stats that a piece of equipment gives at its level, from its chart row and the
 * player's entry. Construction and each enhancement rebuild the stat lists from nothing, so they
 * follow the level as long as it is changed through EnhancementItem.
 */
#include "lampwright/items/InGameItems.h"

#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

// A list that is too short counts as 0, so a row may leave out trailing values or upgrades.
static double At(const std::vector<double>& list, size_t place) {
    return place < list.size() ? list[place] : 0;
}

// The stats of a row's parallel lists, at a level.
static void AddStats(const std::vector<int>& ids, const std::vector<double>& values,
                     const std::vector<double>& upgrades, int level, std::vector<StatusType>& types,
                     std::vector<double>& sums) {
    for (size_t i = 0; i < ids.size(); ++i) {
        // Id 0 marks an empty place. Skipping it in both outputs keeps types and sums aligned.
        if (ids[i] == 0) continue;
        types.push_back(static_cast<StatusType>(ids[i]));
        // A value of 10 with an upgrade of 2 gives 16 at level 3.
        sums.push_back(At(values, i) + level * At(upgrades, i));
    }
}

CInGameEquipItemData::CInGameEquipItemData(const CEquipItemData* row,
                                           std::shared_ptr<CUserEquipItemDetailData> entry, bool isEquipItem)
    : EquipItemData(row), UserItemDetailData(std::move(entry)), IsEquip(isEquipItem) {
    SetupStats();
}

void CInGameEquipItemData::EnhancementItem(int addLevel) {
    if (!UserItemDetailData) return;
    // The entry is shared, so its other holders see the new level too.
    UserItemDetailData->Level += addLevel;
    SetupStats();
}

void CInGameEquipItemData::SetupStats() {
    HaveStatusTypes.clear();
    HaveStatValues.clear();
    EquipStatusTypes.clear();
    EquipStatValues.clear();
    const int level = UserItemDetailData ? UserItemDetailData->Level : 0;
    // The row must not be null; unlike the entry, it isn't checked.
    const CEquipItemData& row = *EquipItemData;
    switch (row.EquipItemType) {
        case EquipItemType::Weapon:
        case EquipItemType::Armor:
        case EquipItemType::Wing:
        case EquipItemType::Aura:
            HaveStatusTypes.push_back(static_cast<StatusType>(row.HaveStat_Id));
            HaveStatValues.push_back(row.HaveStat_Value + level * row.HaveStat_Upgrade_Value);
            break;
        // A suit has several owned stats in lists, where the types above have a single one.
        case EquipItemType::SuitSet:
            if (const auto* suit = dynamic_cast<const CSuitSetData*>(&row))
                AddStats(suit->HaveStat_Ids, suit->HaveStat_Values, suit->HaveStat_Upgrade_Values, level,
                         HaveStatusTypes, HaveStatValues);
            break;
        default:
            break;
    }
    AddStats(row.EquipStat_Ids, row.EquipStat_Values, row.EquipStat_Upgrade_Values, level, EquipStatusTypes,
             EquipStatValues);
}

}  // namespace lamp
