#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AccPanel.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup_AccPanel, CUIPanelBase)

}  // namespace lamp
