/*
 * Registers ready-made states of the three popups, brought about by the calls that a user's clicks
 * lead to or by lighting stars beforehand.
 */
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/ui/collections/CUIInGameArcheologyPopup.h"
#include "lampwright/ui/collections/CUIInGameCollectionPopup.h"
#include "lampwright/ui/collections/CUIInGameObservatoryPopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

SAMPLE(UIInGameCollectionPopup, [](Ref<CUIInGameCollectionPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameCollectionPopup.Weapons, [](Ref<CUIInGameCollectionPopup> popup) {
    popup->Setup();
    popup->OnClickMenuButtons(1);
})
SAMPLE(UIInGameObservatoryPopup, [](Ref<CUIInGameObservatoryPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameObservatoryPopup.Halfway, [](Ref<CUIInGameObservatoryPopup> popup) {
    // Stars are lit through the manager, with no points taken here, and before Setup so that the
    // list already counts them. Ids 1 and 2 are tried, 3 is left out, and so on by threes.
    const auto stars = InGameStarManager::Instance();
    for (const StarType shape : {StarType::Fire_1, StarType::Fire_1, StarType::Water_1})
        for (const auto& star : stars->GetInGameStarDatas(shape))
            if (star->starData->Star_Id % 3 > 0) stars->ActiveStar(star);
    popup->Setup();
    popup->ShowConstellation(StarType::Fire_1);
})
SAMPLE(UIInGameObservatoryPopup.Constellation, [](Ref<CUIInGameObservatoryPopup> popup) {
    popup->Setup();
    popup->ShowConstellation(StarType::Fire_1);
})
SAMPLE(UIInGameObservatoryPopup.Star, [](Ref<CUIInGameObservatoryPopup> popup) {
    popup->Setup();
    popup->ShowConstellation(StarType::Fire_1);
    // Slots are filled when the board is set up, so the star is picked last.
    popup->constellationPanel->OnClickInGameConstellationSlots(0);
})
SAMPLE(UIInGameArcheologyPopup, [](Ref<CUIInGameArcheologyPopup> popup) { popup->Setup(); })

}  // namespace lamp
