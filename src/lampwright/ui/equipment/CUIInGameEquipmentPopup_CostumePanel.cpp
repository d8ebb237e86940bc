#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_CostumePanel.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup_CostumePanel, CUIPanelBase)

}  // namespace lamp
