#pragma once
#include "lampwright/ui/framework/SavingPanel.h"

namespace lamp {

// The decorations.
class CUIInGameEquipmentPopup_DecorationPanel : public CUIPanelBase {};

}  // namespace lamp
