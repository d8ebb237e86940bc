#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WingPanel.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup_WingPanel, CUIPanelBase)

}  // namespace lamp
