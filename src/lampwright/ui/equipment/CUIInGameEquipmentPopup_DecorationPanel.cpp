#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_DecorationPanel.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup_DecorationPanel, CUIPanelBase)

}  // namespace lamp
