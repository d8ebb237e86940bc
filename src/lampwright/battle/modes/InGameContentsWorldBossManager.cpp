#include "lampwright/battle/modes/InGameContentsWorldBossManager.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "lampwright/ranking/CBackendRankingManager.h"

namespace lamp {

const CDungeonDataBase* InGameContentsWorldBossManager::TierOf(double damage) const {
    return Charts().GetWorldBossData(damage);
}

double InGameContentsWorldBossManager::BestDamage() const {
    return Records().UserRankingData->DPS;
}

int InGameContentsWorldBossManager::FoeId() const {
    return Charts().SystemScriptableData.WorldBoss_Monster_Id;
}

float InGameContentsWorldBossManager::TimeLimit() const {
    return Charts().SystemScriptableData.WorldBoss_Limit_Time;
}

void InGameContentsWorldBossManager::HandleBooked() {
    if (totalDamageAmount > 0) CBackendRankingManager::Instance()->UpdateWorldBossRank(totalDamageAmount);
}

}  // namespace lamp
