#pragma once
#include "lampwright/items/ItemEnhancing.h"

namespace lamp {

// What an accessory yields when it is taken apart: what its levels have cost comes back.
double YieldOf(const CAccItemData& row, int level);

// Turns what the player owns into something else: copies into the next better piece or into an awakening,
// accessories into their material, materials into a suit. False, or an empty result: it was refused, and
// nothing has changed. What is of the best grade is told to the world.
class ItemMerging : public ItemEnhancing {
 public:
    Event<InGameEquipItemDataPtr, int> OnAwakenEquipItem;  // and the added awakening levels

    bool MergeItem(const InGameEquipItemDataPtr& item);  // once
    // As often as possible, up to the target or through the whole chart of weapons or armour. Puts the last
    // piece of the best grade into the list.
    bool MergeToItemA(const CEquipItemData* target, Drops& lastMergeItems);
    bool MergeAllItems(EquipItemType slot, Drops& lastMergeItems);
    bool OpenAwakenSlot(const InGameEquipItemDataPtr& item, int addAwakenLevel);

    // What is worn in any preset, or locked, stays.
    Rewards DecompositionAccItemData(const InGameItemDataPtr& item);
    Rewards DecompositionAccItemDatas(const ItemList& items);

    bool ConvertDecoItem(const CDecoItemData* gold, const CDecoItemData* ancient);  // all its material
    bool AcquireSuitSetItem(const CSuitSetData* row);
    bool AcquireAuraItem(const CAuraItemData* row);  // they are free

 private:
    struct Merged {
        const CEquipItemData* result = nullptr;
        double count = 0;
    };
    Merged Merge(const CCombinableItemData& row, double most);
    void MergeRows(std::span<const CCombinableItemData* const> rows, Drops& lastMergeItems);
    double TakeApart(const InGameItemDataPtr& item);
};

// Weapons and armour are merged and never taken apart: they stay as they are, and that always succeeds.
inline bool DecompositionItem(const InGameEquipItemDataPtr&) {
    return true;
}

}  // namespace lamp
