#pragma once
#include "lampwright/ui/framework/SavingPanel.h"

namespace lamp {

// The auras.
class CUIInGameEquipmentPopup_AuraPanel : public CUIPanelBase {};

}  // namespace lamp
