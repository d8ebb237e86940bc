#pragma once
#include "lampwright/ui/framework/SavingPanel.h"

namespace lamp {

// The costumes.
class CUIInGameEquipmentPopup_CostumePanel : public CUIPanelBase {};

}  // namespace lamp
