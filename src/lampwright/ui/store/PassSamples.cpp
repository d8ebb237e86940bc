/*
 * Brings the pass and buff popups into states worth looking at: each sample calls Setup first and
 * then clicks a tab or a light, as a player would.
 */
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/store/CUIInGameAdBuffPopup.h"
#include "lampwright/ui/store/CUIInGamePassPopup.h"

namespace lamp {

SAMPLE(UIInGamePassPopup, [](Ref<CUIInGamePassPopup> popup) {
    Drops taken;
    const int hunt = static_cast<int>(PassType::DailyKillMonster);
    Passes().CheckAndAddPassProcess(hunt, 1700);
    // The free reward is taken between the two additions, so the second one adds progress to a
    // pass that has already been claimed from.
    Passes().ReceiveFreeReward(Passes().GetInGamePassData(hunt), taken);
    Passes().CheckAndAddPassProcess(hunt, 2000);
    popup->Setup();
    popup->OnClickMenuButtons(1);
})

SAMPLE(UIInGamePassPopup.Levels, [](Ref<CUIInGamePassPopup> popup) {
    popup->Setup();
    popup->OnClickMenuButtons(2);
})

SAMPLE(UIInGamePassPopup.Stages, [](Ref<CUIInGamePassPopup> popup) {
    popup->Setup();
    popup->OnClickMenuButtons(6);
})

SAMPLE(UIInGameAdBuffPopup, [](Ref<CUIInGameAdBuffPopup> popup) {
    popup->Setup();
    popup->OnClickLightButton(0);
})

}  // namespace lamp
