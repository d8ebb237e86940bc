#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_SuitPanel.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup_SuitPanel, CUIPanelBase)

}  // namespace lamp
