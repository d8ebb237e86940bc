#pragma once
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// The workshop: whoever falls in one quarter of the map throws a smaller one into each of the others.
class InGameDungeonSuitManager : public ContentOf<CDungeonSuitData> {
 public:
    InGameDungeonSuitManager() : ContentOf({.music = BGMType::Dungeon_Suit}) {}

 protected:
    void Prepare() override;
    void BringFoes() override;
    void HandleKill(MonsterBase& fallen) override;
};

}  // namespace lamp
