#pragma once
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

// Makes things by a recipe, and tells what was made: nothing when the material does not suffice, and then
// nothing has changed.
std::vector<CRewardDataBase> CraftItem(const CCraftData* recipe, double craftCount);

// A recipe's material is an item, or a skill of which the player owns copies.
struct CraftMaterial {
    const CItemDataBase* item = nullptr;
    const CSkillData* skill = nullptr;

    explicit CraftMaterial(const CCraftData& recipe);
    double OwnedCount() const;
    bool IsNeededToAwaken() const;
    template <class Use>
    void With(Use use) const {
        item ? use(item) : use(skill);
    }
};

}  // namespace lamp
