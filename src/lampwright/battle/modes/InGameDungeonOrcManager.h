#pragma once
#include "lampwright/battle/modes/Packs.h"
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

// The camp: a duel, whose first victory over a step is paid better than the later ones.
class InGameDungeonOrcManager : public ContentOf<CDungeonOrcData> {
 public:
    InGameDungeonOrcManager() : ContentOf({.music = BGMType::Dungeon_Wing, .countsDuel = true}) {}

 protected:
    void BringFoes() override {
        if (!row) return;
        const Vector2 place = HeroPlace() + Vector2(2, 0);
        for (const auto& orc : BringPack({row->Monster_Id, row->Monster_Attack, row->Monster_Hp}, 1,
                                         [place](int) { return place; }))
            ShowHealth(*orc);
    }
};

}  // namespace lamp
