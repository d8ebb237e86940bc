#pragma once
#include "lampwright/ui/framework/SavingPanel.h"

namespace lamp {

// What has been dug up.
class CUIInGameEquipmentPopup_GogoPanel : public CUIPanelBase {};

}  // namespace lamp
