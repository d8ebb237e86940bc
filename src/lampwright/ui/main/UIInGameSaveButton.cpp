#include "lampwright/ui/main/UIInGameSaveButton.h"

#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

DESCRIBE(UIInGameSaveButton, Component, saveGaugeImage)

void UIInGameSaveButton::Started() {
    saveDelayTimeLength = Charts().SystemScriptableData.SaveButton_Time;
    curSaveDelayTime = saveDelayTimeLength;
    saveGaugeImage->fill = 1;
}

}  // namespace lamp
