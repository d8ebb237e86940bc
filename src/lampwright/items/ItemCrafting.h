#pragma once
#include "lampwright/items/SummonDraws.h"

namespace lamp {

struct CCraftData;

// Makes things by recipes, and the accessory for which the player fights in its dungeon.
class ItemCrafting : public SummonDraws {
 public:
    InGameItemDataPtr inGameCraftAccItemData;  // waits for the end of the dungeon

    // What was made; empty when the material does not suffice, and then nothing has changed.
    Rewards CraftItem(const CCraftData* recipe, double craftCount);
    // One of that kind at the dungeon's first grade; none when there is none.
    InGameItemDataPtr CreateAccCraftItem(AccItemType kind, const CDungeonAccData* row);
};

// A recipe's material is an item, or a skill of which the player owns copies.
struct CraftMaterial {
    const CItemDataBase* item = nullptr;
    const CSkillData* skill = nullptr;

    explicit CraftMaterial(const CCraftData& recipe);
    double OwnedCount() const;
    template <class Use>
    void With(Use use) const {
        item ? use(item) : use(skill);
    }
};

}  // namespace lamp
