#pragma once
#include "lampwright/ui/framework/SavingPanel.h"

namespace lamp {

// The suits.
class CUIInGameEquipmentPopup_SuitPanel : public CUIPanelBase {};

}  // namespace lamp
