#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AuraPanel.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup_AuraPanel, CUIPanelBase)

}  // namespace lamp
