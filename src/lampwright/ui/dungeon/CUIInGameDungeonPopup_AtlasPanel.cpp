/*
 * Supplies DamageRaceTab with what sets this race apart: the stored clear score as best damage,
 * the chart row looked up by a damage value, and the foe id from the tunables. It keeps no state.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_AtlasPanel.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserDungeonData.h"

namespace lamp {

using DungeonAtlasPanel = CUIInGameDungeonPopup_AtlasPanel;

DESCRIBE(CUIInGameDungeonPopup_AtlasPanel, DamageRaceTab)

double DungeonAtlasPanel::BestDamage() const {
    return UserDungeonData()->AtlasClearScore;
}

const CDungeonDataBase* DungeonAtlasPanel::TierOf(double damage) const {
    return Charts().GetAtlasData(damage);
}

int DungeonAtlasPanel::FoeId() const {
    return Tunables().Atlas_Monster_Id;
}

}  // namespace lamp
