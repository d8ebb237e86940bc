/*
 * Sets up samples of the digging rates, of one dressroom card under its lock, and of the dressroom
 * popup after a walk through several tabs.
 */
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/ui/equipment/CUIInGameDressroomPopup.h"
#include "lampwright/ui/equipment/CUIInGameGogoRateInfoPopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

SAMPLE(UIInGameGogoRateInfoPopup, [](Ref<CUIInGameGogoRateInfoPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameDressroomItemCard, [](Ref<UIInGameDressroomItemCard> card) {  // not owned yet
    card->uiInGameItemCard->Setup(ArmorItemDataList().back());
    card->lockPanel->Object().SetActive(true);
})
SAMPLE(UIInGameDressroomPopup, [](Ref<CUIInGameDressroomPopup> popup) {
    popup->Setup();
    // Tab 0 comes last, so it is the one left open, with card 3 tapped.
    for (const int tab : {5, 4, 1, 0}) {
        popup->OnClickMenuButtons(tab);
        popup->OnClickUIInGameDressroomItemCards(3);
    }
})

}  // namespace lamp
