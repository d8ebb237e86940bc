#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_WorldBossPanel.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

using Panel = CUIInGameDungeonPopup_WorldBossPanel;

DESCRIBE(CUIInGameDungeonPopup_WorldBossPanel, DamageRaceTab)

double Panel::BestDamage() const {
    return UserRankingData()->DPS;
}

const CDungeonDataBase* Panel::TierOf(double damage) const {
    return Charts().GetWorldBossData(damage);
}

int Panel::FoeId() const {
    return Tunables().WorldBoss_Monster_Id;
}

}  // namespace lamp
