#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_AtlasPanel.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

using Panel = CUIInGameDungeonPopup_AtlasPanel;

DESCRIBE(CUIInGameDungeonPopup_AtlasPanel, DamageRaceTab)

double Panel::BestDamage() const {
    return UserDungeonData()->AtlasClearScore;
}

const CDungeonDataBase* Panel::TierOf(double damage) const {
    return Charts().GetAtlasData(damage);
}

int Panel::FoeId() const {
    return Tunables().Atlas_Monster_Id;
}

}  // namespace lamp
