/*
 * Fills the craft popup and its result card with fixed contents for samples: the popup as it
 * opens, the popup on another tab, and a single result.
 */
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/equipment/CUIInGameCraftPopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

SAMPLE(UIInGameCraftPopup, [](Ref<CUIInGameCraftPopup> popup) {
    // Added before Setup, so the materials are already owned when the popup is filled.
    for (const int material : {12, 13, 11}) Items().AddItem(material, 12345);
    popup->Setup();
})

SAMPLE(UIInGameCraftPopup.Skills, [](Ref<CUIInGameCraftPopup> popup) {
    popup->Setup();
    popup->OnClickMenuButtons(3);
})

SAMPLE(UIInGameCraftResultCard,
       [](Ref<UIInGameCraftResultCard> card) { card->Setup(*CraftDataList().at(0), 12345); })

}  // namespace lamp
