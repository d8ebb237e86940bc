#pragma once
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// The hearths: a duel with a spirit of one element, which bears the skills of another badly.
class InGameDungeonSkillManager : public ContentOf<CDungeonSkillData> {
 public:
    InGameDungeonSkillManager() : ContentOf({.music = BGMType::Dungeon_Skill, .countsDuel = true}) {}

 protected:
    double Level() const override { return row ? row->Stage_Level : 0; }
    Vector2 HeroPlace() const override;
    void BringFoes() override;
};

}  // namespace lamp
