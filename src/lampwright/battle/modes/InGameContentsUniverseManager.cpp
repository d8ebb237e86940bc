/*
 * Makes the banner of a duel from its row, or an empty title and step 0 without one, and passes
 * the row to the buff manager in HandleBooked.
 */
#include "lampwright/battle/modes/InGameContentsUniverseManager.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

std::string InGameContentsUniverseManager::BannerTitle() const {
    return row ? Localized(row->TextCode_Name) : "";
}

std::string InGameContentsUniverseManager::BannerText() const {
    return Localized("Name_Step", {ToText(static_cast<int>(Level()))});
}

void InGameContentsUniverseManager::HandleBooked() {
    InGameBuffManager::Instance()->SetUniverseDungeonBuff(row, false);
}

}  // namespace lamp
