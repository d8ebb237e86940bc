/*
 * Fills the blessing popup for a sample, then presses its first card's button.
 */
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/store/CUIInGameAdBuffPopup.h"

namespace lamp {

SAMPLE(UIInGameAdBuffPopup, [](Ref<CUIInGameAdBuffPopup> popup) {
    popup->Setup();
    popup->OnClickLightButton(0);
})

}  // namespace lamp
