/*
 * Registers samples that bring the character popup and its smaller cards and popups into a state
 * worth looking at. ShowTab does the common part, setting up the popup and then clicking one of
 * its tabs. The planet sample goes on from there: it changes the player's records first and then
 * presses the awakening button as a player would.
 */
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/OwnedEntries.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/growth/AwakenPopups.h"
#include "lampwright/ui/growth/AwakeningTabs.h"
#include "lampwright/ui/growth/CUIInGameCharacterPopup.h"
#include "lampwright/ui/growth/PowerAwakening.h"

namespace lamp {

template <int tab>
static void ShowTab(Ref<CUIInGameCharacterPopup> popup) {
    popup->Setup();
    // The click goes through the popup's own handler, so the sample takes the same path as a
    // player who changes tabs.
    popup->OnClickMenuButtons(tab);
}

// The tab is a template argument, which makes each instance a plain function that can be handed
// over without a lambda.
SAMPLE(UIInGameCharacterPopup, ShowTab<CUIInGameCharacterPopup::Enhance>)
SAMPLE(UIInGameCharacterPopup.StatPoint, ShowTab<CUIInGameCharacterPopup::StatPoint>)
SAMPLE(UIInGameCharacterPopup.StatPoint2, ShowTab<CUIInGameCharacterPopup::StatPoint2>)
SAMPLE(UIInGameCharacterPopup.Awaken, ShowTab<CUIInGameCharacterPopup::Awaken>)
SAMPLE(UIInGameCharacterPopup.Relic, ShowTab<CUIInGameCharacterPopup::Relic>)
SAMPLE(UIInGameCharacterPopup.CharGrade, ShowTab<CUIInGameCharacterPopup::CharGrade>)
SAMPLE(UIInGameCharacterPopup.Body, ShowTab<CUIInGameCharacterPopup::Body>)
SAMPLE(UIInGameCharacterPopup.Atlas, ShowTab<CUIInGameCharacterPopup::Atlas>)
SAMPLE(UIInGameCharacterPopup.JewelStat, ShowTab<CUIInGameCharacterPopup::JewelStat>)
SAMPLE(UIInGameCharacterPopup.CloverStat, ShowTab<CUIInGameCharacterPopup::CloverStat>)
SAMPLE(UIInGameCharacterPopup.Orc, ShowTab<CUIInGameCharacterPopup::Orc>)
SAMPLE(UIInGameCharacterPopup.SuperAwaken, ShowTab<CUIInGameCharacterPopup::SuperAwaken>)
SAMPLE(UIInGameCharacterPopup.Essence, ShowTab<CUIInGameCharacterPopup::Essence>)

SAMPLE(UIInGameCharacterPopup.Planets, [](Ref<CUIInGameCharacterPopup> popup) {
    ShowTab<CUIInGameCharacterPopup::Awaken>(popup);
    // Progress and dice have to be there before the planet panel is used: it reads the clear level
    // to choose the slot in focus, and a press without enough goods only brings an alert.
    UserDungeonData()->UniverseClearLevels[1] = 11;  // of the seven slots four are open
    Items().AddItem(DataId::GoldenDice, 20);
    const auto tab = popup->CurOpenedPanel.As<CUIInGameCharacterPopup_StatPoint2AwakenPanel>();
    tab->OnClickMenuButtons(1);
    const auto planets = tab->panels[1].As<CUIInGameCharacterPopup_StatPoint2Awaken_TransAwakenPanel>();
    // A successful press sets the panel up again and moves the focus on, so two presses awaken two
    // slots, not the same one twice.
    for (int slot = 0; slot < 2; ++slot) planets->HandleAwakenButtonDown();
})

SAMPLE(UIInGameAwakenCard, [](Ref<UIInGameAwakenCard> card) {
    // A slot built by hand, so the card can be shown without an awakening in the player's records.
    const CUserStatAwakenDetailData slot(1, 5, static_cast<int>(StatusType::Attack_Per), 0.25, false);
    card->Setup(&slot, 50);
})
SAMPLE(UIInGameAwakenCard.Locked, [](Ref<UIInGameAwakenCard> card) { card->Setup(nullptr, 50); })

SAMPLE(UIInGameCharacterStatPopup, [](Ref<CUIInGameCharacterStatPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameAwakenStatPopup, [](Ref<CUIInGameAwakenStatPopup> popup) { popup->Setup(5, 0); })
SAMPLE(UIInGameSuperAwakenStatPopup, [](Ref<CUIInGameSuperAwakenStatPopup> popup) { popup->Setup(6, 0); })
SAMPLE(UIInGameAwakenPercentInfoPopup, [](Ref<CUIInGameAwakenPercentInfoPopup> popup) { popup->Setup(3); })
SAMPLE(UIInGameSuperAwakenPercentInfoPopup,
       [](Ref<CUIInGameSuperAwakenPercentInfoPopup> popup) { popup->Setup(2); })

}  // namespace lamp
