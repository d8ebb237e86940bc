/*
 * Supplies DamageRaceTab with the DPS kept in the ranking record as best damage, the chart row
 * looked up by a damage value, and the foe id from the tunables. It holds no state of its own.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_WorldBossPanel.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserRankingData.h"

namespace lamp {

using DungeonWorldBossPanel = CUIInGameDungeonPopup_WorldBossPanel;

DESCRIBE(CUIInGameDungeonPopup_WorldBossPanel, DamageRaceTab)

double DungeonWorldBossPanel::BestDamage() const {
    return UserRankingData()->DPS;
}

const CDungeonDataBase* DungeonWorldBossPanel::TierOf(double damage) const {
    return Charts().GetWorldBossData(damage);
}

int DungeonWorldBossPanel::FoeId() const {
    return Tunables().WorldBoss_Monster_Id;
}

}  // namespace lamp
