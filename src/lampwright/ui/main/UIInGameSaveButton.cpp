/*
 * Starts the save gauge full and moves it under the object of the expand menu's button.
 */
#include "lampwright/ui/main/UIInGameSaveButton.h"

#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/ui/main/UIInGameExpandMenuButton.h"

namespace lamp {

DESCRIBE(UIInGameSaveButton, Component, saveGaugeImage)

void UIInGameSaveButton::Started() {
    // The tuned delay replaces the header's default of 60.
    saveDelayTimeLength = Tunables().SaveButton_Time;
    curSaveDelayTime = saveDelayTimeLength;
    saveGaugeImage->fill = 1;
    // It gives way with the button.
    saveGaugeImage->Object().SetParent(&Get<UIInGameExpandMenuButton>()->Button()->Object());
}

}  // namespace lamp
