#pragma once
#include "lampwright/ui/framework/SavingPanel.h"

namespace lamp {

// The wings.
class CUIInGameEquipmentPopup_WingPanel : public CUIPanelBase {};

}  // namespace lamp
