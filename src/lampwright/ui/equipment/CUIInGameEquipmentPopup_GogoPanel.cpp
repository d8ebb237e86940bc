#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_GogoPanel.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup_GogoPanel, CUIPanelBase)

}  // namespace lamp
