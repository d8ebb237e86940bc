#include "lampwright/ui/main/UIInGameSaveButton.h"

#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

DESCRIBE(UIInGameSaveButton, Component, saveGaugeImage)

void UIInGameSaveButton::Started() {
    fSaveDelayTimeLength = Charts().SystemScriptableData.SaveButton_Time;
    fCurSaveDelayTime = fSaveDelayTimeLength;
    saveGaugeImage->fill = 1;
}

}  // namespace lamp
