#pragma once
#include "lampwright/ui/framework/SavingPanel.h"

namespace lamp {

// Rings, necklaces and earrings.
class CUIInGameEquipmentPopup_AccPanel : public CUIPanelBase {};

}  // namespace lamp
