#pragma once
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/items/InGameItems.h"

namespace lamp {

// Turns what the player owns into something else: copies into the next better piece or into an awakening,
// accessories into their material, materials into a suit. False, or an empty result: it was refused, and
// nothing has changed. What is of the best grade is told to the world.

bool MergeItem(const InGameEquipItemDataPtr& item);  // once
// As often as possible, up to the target or through the whole chart of weapons or armour. Puts the last piece
// of the best grade into the list.
bool MergeToItemA(const CEquipItemData* target, std::vector<CDropItemData>& lastMergeItems);
bool MergeAllItems(EquipItemType slot, std::vector<CDropItemData>& lastMergeItems);
bool OpenAwakenSlot(const InGameEquipItemDataPtr& item, int addAwakenLevel);

// What is worn in any preset, or locked, stays.
std::vector<CRewardDataBase> DecompositionAccItemData(const InGameItemDataPtr& item);
std::vector<CRewardDataBase> DecompositionAccItemDatas(const std::vector<InGameItemDataPtr>& items);
// What an accessory yields when it is taken apart: what its levels have cost comes back.
double YieldOf(const CAccItemData& row, int level);
// Weapons and armour are merged and never taken apart: they stay as they are, and that always succeeds.
inline bool DecompositionItem(const InGameEquipItemDataPtr&) {
    return true;
}

bool ConvertDecoItem(const CDecoItemData* gold, const CDecoItemData* ancient);  // all its material
bool AcquireSuitSetItem(const CSuitSetData* row);
bool AcquireAuraItem(const CAuraItemData* row);  // they are free

}  // namespace lamp
