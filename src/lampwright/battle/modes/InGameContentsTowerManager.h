#pragma once
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// The tower: a duel on each floor. A cleared floor may open lines of the hero's enhancement.
class InGameContentsTowerManager : public ContentOf<CTowerData> {
 public:
    InGameContentsTowerManager() : ContentOf({.music = BGMType::Dungeon_Tower, .logsSkipCount = true}) {}

 protected:
    double Level() const override { return row ? row->Tower_Id : 0; }
    Vector2 HeroPlace() const override { return ContentOf::HeroPlace() + Vector2(-1, 0); }
    void BringFoes() override {
        if (row) BringDuellist(row->Monster_Id, row->Monster_Attack, row->Monster_Hp);
    }
    void KeepProgress() override { InGameMapManager::Instance()->AddContentsLevel(row); }
};

}  // namespace lamp
