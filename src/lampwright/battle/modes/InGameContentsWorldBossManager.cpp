/*
 * Feeds a damage race: foe and time limit come from the tunables, the tier from the damage dealt,
 * the best mark from the player's ranking record, and HandleBooked sends the run's total to the
 * ranking.
 */
#include "lampwright/battle/modes/InGameContentsWorldBossManager.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "lampwright/ranking/CBackendRankingManager.h"

namespace lamp {

const CDungeonDataBase* InGameContentsWorldBossManager::TierOf(double damage) const {
    return Charts().GetWorldBossData(damage);
}

double InGameContentsWorldBossManager::BestDamage() const {
    return UserRankingData()->DPS;
}

int InGameContentsWorldBossManager::FoeId() const {
    return Tunables().WorldBoss_Monster_Id;
}

float InGameContentsWorldBossManager::TimeLimit() const {
    return Tunables().WorldBoss_Limit_Time;
}

void InGameContentsWorldBossManager::HandleBooked() {
    // A run without damage sends nothing.
    if (totalDamageAmount > 0) CBackendRankingManager::Instance()->UpdateWorldBossRank(totalDamageAmount);
}

}  // namespace lamp
