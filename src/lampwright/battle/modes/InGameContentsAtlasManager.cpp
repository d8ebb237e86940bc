/*
 * Fills in what a damage race needs for this foe: its tier comes from the chart by damage, its id
 * and time limit from the tunables, its best score from the player's dungeon record.
 */
#include "lampwright/battle/modes/InGameContentsAtlasManager.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

const CDungeonDataBase* InGameContentsAtlasManager::TierOf(double damage) const {
    return Charts().GetAtlasData(damage);
}

double InGameContentsAtlasManager::BestDamage() const {
    return UserDungeonData()->AtlasClearScore;
}

int InGameContentsAtlasManager::FoeId() const {
    return Tunables().Atlas_Monster_Id;
}

float InGameContentsAtlasManager::TimeLimit() const {
    return Tunables().Atlas_Limit_Time;
}

void InGameContentsAtlasManager::KeepProgress() {
    CUserDungeonData& record = *UserDungeonData();
    // A run that only equals the best writes nothing; the new best must be set before its save
    // parameters are taken.
    if (totalDamageAmount <= record.AtlasClearScore) return;
    record.SetAtlasDungeonClearScore(totalDamageAmount);
    Records().AddSaveUserData(record, record.GetDungeonClearScoreParam());
}

}  // namespace lamp
