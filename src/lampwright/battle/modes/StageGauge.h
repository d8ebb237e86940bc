#pragma once
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/main/UIInGameGaugeBarPanel.h"

namespace lamp {

// The bar at the top of the screen, into which the battle's controllers push how it stands.
inline const Ref<UIInGameGaugeBarPanel>& StageGauge() {
    return UIInGameManager::Instance()->InGamePanel->InGameGaugeBarPanel;
}

}  // namespace lamp
