#pragma once
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// The underworld: a pack has surrounded the hero. The gauge shows all of its health as one.
class InGameContentsUnderWorldManager : public ContentOf<CUnderWorldData> {
 public:
    InGameContentsUnderWorldManager() : ContentOf({.music = BGMType::Dungeon_Tower, .countsDuel = true}) {}

    void PauseBattle() override;
    void HandleCharacterDeadEnter(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 protected:
    double Level() const override { return row ? row->Stage_Level : 0; }
    void Prepare() override;
    std::string BannerText() const override;
    void BringFoes() override;
    void ShowKills() override;

 private:
    double totalMonstersHP = 0, curMonstersHP = 0;
};

}  // namespace lamp
