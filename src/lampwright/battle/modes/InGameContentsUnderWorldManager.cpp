/*
 * Pools the health of a whole pack into one gauge. Prepare fills the pool from the row, each
 * reported change of a monster's health is added to it, and the gauge is drawn from the pool, not
 * from the monsters. Prepare has to run before BringFoes, which takes the number to spawn from
 * maxKillCount.
 */
#include "lampwright/battle/modes/InGameContentsUnderWorldManager.h"

#include <array>

#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

void InGameContentsUnderWorldManager::Prepare() {
    maxKillCount = row ? row->Monster_Spawn_Counts : 0;
    // Both start equal, so the gauge opens full: 4 monsters of 500 health give 2000 of 2000.
    totalMonstersHP = curMonstersHP = row ? row->Monster_Hp * maxKillCount : 0;
}

std::string InGameContentsUnderWorldManager::BannerText() const {
    return Localized("Name_UnderWorldStep", {ToText(static_cast<int>(Level()))});
}

void InGameContentsUnderWorldManager::ShowKills() {
    ShowKillCount();
    StageGauge()->SetHpBarPanel(curMonstersHP, totalMonstersHP);
}

// Each at the end of its reach, on another side; whoever finds no side stands at the map's origin.
static Vector3 PlaceAround(size_t index, float reach) {
    static constexpr std::array<Vector2, 4> sides{{{1, 0}, {-1, 0}, {0, 1}, {0, -1}}};
    if (index >= sides.size()) return {};
    const Spawner& field = *Spawner::Instance();
    return field.CalcMapMaxVector(Vector3(field.CenterPos() + sides[index] * reach));
}

void InGameContentsUnderWorldManager::BringFoes() {
    if (!row) return;
    const auto pack = Spawner::Instance()->SpawnMonsters(Charts().GetMonsterData(row->Monster_Id),
                                                         row->Monster_Attack, row->Monster_Hp, maxKillCount);
    for (size_t i = 0; i < pack.size(); ++i) {
        pack[i]->SetPosition(PlaceAround(i, pack[i]->CharacterStatus->NormalAttackRange));
        // The first two stand right and left of the centre and so get opposite values.
        pack[i]->SetFlip(i % 2 == 0 ? 1 : -1);
    }
}

void InGameContentsUnderWorldManager::PauseBattle() {
    ContentOf::PauseBattle();
    StopPartners();
}

// After the hero's fall no kill counts any more.
void InGameContentsUnderWorldManager::HandleCharacterDeadEnter(Ref<CCharacterBase> character) {
    if (checksInGameTime) ContentOf::HandleCharacterDeadEnter(character);
}

// A killing blow takes only what was left.
void InGameContentsUnderWorldManager::HandleCharacterHPChange(Ref<CCharacterBase> character,
                                                              double changedHp) {
    if (!character || character->CharacterType != CharacterType::Monster) return;
    // Damage comes as a negative change, so subtracting it gives the health before the blow. If
    // curHP is -70 after a change of -100, before is 30, and the pool loses 30 instead of 100.
    const double before = character->curHP - changedHp;
    curMonstersHP += before > 0 && character->curHP <= 0 ? -before : changedHp;
    StageGauge()->SetHpBarPanel(curMonstersHP, totalMonstersHP);
}

}  // namespace lamp
