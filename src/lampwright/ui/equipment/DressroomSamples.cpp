#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/ui/equipment/CUIInGameDressroomPopup.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AuraPanel.h"
#include "lampwright/ui/equipment/CUIInGameGogoRateInfoPopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

// With ./play --player week or rich.
template <int tab>
static void ShowTab(Ref<CUIInGameEquipmentPopup> popup) {
    popup->Setup();
    popup->OnClickMenuButtons(tab);
}
SAMPLE(UIInGameEquipmentPopup.Suits, ShowTab<CUIInGameEquipmentPopup::Suit>)
SAMPLE(UIInGameEquipmentPopup.Finds, ShowTab<CUIInGameEquipmentPopup::Gogo>)
SAMPLE(UIInGameEquipmentPopup.Ornaments, ShowTab<CUIInGameEquipmentPopup::Decoration>)
SAMPLE(UIInGameEquipmentPopup.Auras, ShowTab<CUIInGameEquipmentPopup::Aura>)
SAMPLE(UIInGameEquipmentPopup.AuraPieces, [](Ref<CUIInGameEquipmentPopup> popup) {
    ShowTab<CUIInGameEquipmentPopup::Aura>(popup);
    popup->panels[CUIInGameEquipmentPopup::Aura]
        ->Get<CUIInGameEquipmentPopup_AuraPanel>()
        ->OnClickConvertButton();
})

SAMPLE(UIInGameGogoRateInfoPopup, [](Ref<CUIInGameGogoRateInfoPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameDressroomItemCard, [](Ref<UIInGameDressroomItemCard> card) {  // not owned yet
    card->uiInGameItemCard->Setup(Charts().ArmorItemDataList.back());
    card->lockPanel->Object().SetActive(true);
})
SAMPLE(UIInGameDressroomPopup, [](Ref<CUIInGameDressroomPopup> popup) {
    popup->Setup();
    for (const int tab : {5, 4, 1, 0}) {
        popup->OnClickMenuButtons(tab);
        popup->OnClickUIInGameDressroomItemCards(3);
    }
})

}  // namespace lamp
