#include "lampwright/ui/main/UIInGameSaveButton.h"

#include "lampwright/data/charts/SystemScriptableData.h"

namespace lamp {

DESCRIBE(UIInGameSaveButton, Component, saveGaugeImage)

void UIInGameSaveButton::Started() {
    saveDelayTimeLength = Tunables().SaveButton_Time;
    curSaveDelayTime = saveDelayTimeLength;
    saveGaugeImage->fill = 1;
}

}  // namespace lamp
