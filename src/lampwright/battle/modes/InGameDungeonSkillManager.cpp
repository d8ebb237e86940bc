/*
 * Sets up a duel in which hero and foe stand three units apart, and gives a foe of the fitting
 * type the row it fights by.
 */
#include "lampwright/battle/modes/InGameDungeonSkillManager.h"

#include "lampwright/battle/DungeonMonsters.h"
#include "lampwright/battle/modes/Packs.h"

namespace lamp {

constexpr Vector2 aside(1.5f, 0);

Vector2 InGameDungeonSkillManager::HeroPlace() const {
    return ContentOf::HeroPlace() - aside;
}

void InGameDungeonSkillManager::BringFoes() {
    if (!row) return;
    // Uses the base place, since the override has already moved the hero aside.
    const Vector2 place = ContentOf::HeroPlace() + aside;
    for (const auto& foe : BringPack({row->Monster_Id, row->Monster_Attack, row->Monster_Hp}, 1,
                                     [place](int) { return place; })) {
        if (const auto spirit = foe.As<Monster_Skill_Dungeon>()) spirit->DungeonSkillData = row;
        ShowHealth(*foe);
    }
}

}  // namespace lamp
