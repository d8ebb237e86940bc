#include "lampwright/ui/dungeon/DamageRaceTab.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(DamageRaceTab, DungeonTab, place, highRecordText, descText, uiRewardItemCards)

const CDungeonDataBase* DamageRaceTab::StepToSweep() const {
    return BestDamage() >= 1 ? TierOf(BestDamage()) : nullptr;
}

// Before the first fight the cards tell what there is to be won, and that none of it is.
void DamageRaceTab::ShowStep() {
    const CDungeonDataBase* reached = StepToSweep();
    place->Setup({FoeId()});
    descText->text = Localized(worldData->TextCode_Desc);
    highRecordText->text = CGameUtils::ToCurrencyString(BestDamage());
    FillCards(uiRewardItemCards, RewardsOf(reached ? *reached : *step),
              [reached](UIRewardItemCard& card, const CDropItemData& reward) {
                  card.Setup(reward.ItemData, reached ? reward.Count : 0);
              });
}

}  // namespace lamp
