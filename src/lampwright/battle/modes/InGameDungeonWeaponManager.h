#pragma once
#include "lampwright/battle/modes/TimedContent.h"
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

// The smithy: a pack, then its master, on the time that is left. Each of them strikes the hero once more as
// it falls, so a large pack wears him down.
class InGameDungeonWeaponManager : public ContentOf<CDungeonWeaponData> {
 public:
    InGameDungeonWeaponManager() : ContentOf({.music = BGMType::Dungeon_Weapon, .countsDuel = true}) {}

    void HandleCharacterDeadEnter(Ref<CCharacterBase> character) override;
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;

 protected:
    void Prepare() override;
    Vector2 HeroPlace() const override;
    void BringFoes() override;

 private:
    void BringBoss();
    int curWave = 1;
};

}  // namespace lamp
